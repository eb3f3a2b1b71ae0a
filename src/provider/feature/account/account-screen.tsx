/*
 * Builds the provider's account menu: a mode switch, three titled groups of rows and the app
 * version at the bottom. Rows lead to other pages through `pages`, except for logout, which has no
 * target and only runs `askToSignOut`. Three rows of the business group also take a click handler
 * from `ifPlanIncludes`, so the subscription plan has a say in them. The screen shows no profile
 * data itself; `ProviderHead` reads that from the same controller that the refresh reloads.
 */
import {
  Award,
  BriefcaseBusiness,
  Clock,
  FileText,
  HandCoins,
  HelpCircle,
  Landmark,
  Layers,
  Lightbulb,
  LogOut,
  Megaphone,
  SlidersHorizontal,
  Star,
  Users,
  WalletCards,
  Wrench,
} from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { modeController } from '#/mode/mode-controller';
import { askToSignOut } from '#/provider/feature/auth/ask-to-sign-out';
import { PvTutorialController } from '#/provider/feature/profile/pv-tutorial-controller';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { ifPlanIncludes } from '#/provider/feature/subscription/planned';
import { pages } from '#/provider/pages';
import { appVersion } from '#/shared/configuration/version';
import { Switch } from '#/ui/fields/switch';
import { Row, Rows } from '#/ui/lists/rows';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { digits, t } from '#/ui/texts';

import { ProviderHead } from './provider-head';

/** Account tab, with links to all settings, services and payments of the business. */
export default observer(function ProviderAccountScreen() {
  // Needed only for `onRefresh`. The reload goes through the shared profile controller, so the
  // header above the rows gets its new data from there and nothing has to be passed to it.
  const profile = find(PvUserProfileController);
  // Read while rendering and handed to the catalogue page as a parameter of its link, so the
  // answer is settled before the row is tapped.
  const showTutorial = find(PvTutorialController).isNew('service_subscription');
  // The mode switch keeps no state: `on` is fixed, and `onChange` ignores the new value because
  // the only possible change here is to customer mode. The `ifPlanIncludes` calls run on each
  // render, not on a tap; what they return becomes the row's `onClick`.
  return (
    <Screen
      cards
      width={720}
      back={false}
      title={t('account')}
      head={<ProviderHead />}
      onRefresh={() => profile.getProviderInfo({ reload: true })}
    >
      <Rows>
        <Row
          title={
            <Switch
              label={t('provider_mode')}
              note={t('provider_mode_hint')}
              on
              onChange={() => modeController.switchTo('customer')}
              className="font-medium [&_.text-hint]:font-normal"
            />
          }
        />
      </Rows>

      <Rows title={t('my_business')}>
        <Row icon={Clock} title={t('service_availability')} to={pages.businessSettings({ tab: 'hours' })} />
        <Row icon={Wrench} title={t('subscribed_services')} to={pages.mySubscription({})} />
        <Row icon={Layers} title={t('service_catalogue')} to={pages.allServices({ showTutorial })} />
        <Row icon={Users} title={t('servicemen')} to={pages.servicemen({})} />
        <Row icon={BriefcaseBusiness} title={t('crm')} to={pages.crm({})} />
        <Row
          icon={Star}
          title={t('what_customers_say')}
          to={pages.reviews({})}
          onClick={ifPlanIncludes('review')}
        />
        <Row
          icon={Megaphone}
          title={t('advertisements')}
          to={pages.advertisements({})}
          onClick={ifPlanIncludes('advertisement')}
        />
        <Row
          icon={Lightbulb}
          title={t('suggest_new_service')}
          to={pages.suggestService({})}
          onClick={ifPlanIncludes('service_request')}
        />
      </Rows>

      <Rows title={t('account_and_payments')}>
        <Row icon={HandCoins} title={t('earnings')} to={pages.earnings({})} />
        <Row icon={Award} title={t('business_plan')} to={pages.businessPlan({})} />
        <Row icon={Landmark} title={t('bank_information')} to={pages.bankInformation({})} />
        <Row icon={WalletCards} title={t('payment_information')} to={pages.paymentInformation({})} />
      </Rows>

      <Rows title={t('others')}>
        <Row icon={SlidersHorizontal} title={t('preferences')} to={pages.preferences({})} />
        <Row icon={HelpCircle} title={t('help_&_support')} to={pages.support({})} />
        <Row
          icon={FileText}
          title={t('rules_and_policies')}
          to={pages.businessPages({ page: 'terms-and-conditions' })}
        />
        <Row icon={LogOut} title={t('logout')} danger onClick={askToSignOut} />
      </Rows>

      <p className="text-hint text-small py-8 text-center">
        {t('app_version')} {digits(appVersion)}
      </p>
    </Screen>
  );
});
