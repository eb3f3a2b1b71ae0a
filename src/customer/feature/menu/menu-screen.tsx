/*
 * Builds the account menu from three sources: the session, the business's configuration and the
 * loaded user. On opening, an effect requests the user and the roles if they are missing, and the
 * observers redraw the rows as answers arrive. Most entries go through `Item`, which takes icon
 * and title from one key, while `Balance` follows the loading of the wallet on its own.
 */
import { PencilRuler } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';

import { configuration } from '#/customer/api/configuration';
import { signInPage } from '#/customer/feature/auth/redirect';
import { UserController } from '#/customer/feature/profile/user-controller';
import { pages } from '#/customer/pages';
import { modeController } from '#/mode/mode-controller';
import { appVersion } from '#/shared/configuration/version';
import { OwnPageRows } from '#/shared/html/own-page-rows';
import { PriceConverter } from '#/shared/money/price-converter';
import { morvaneSession } from '#/shared/session/session';
import { Switch } from '#/ui/fields/switch';
import { Row, Rows } from '#/ui/lists/rows';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { TextSkeleton } from '#/ui/status/skeleton';
import { digits, t } from '#/ui/texts';

import { AccountHeader } from './account-header';
import { menuIcons } from './menu-icons';

interface ItemProps {
  /**
   * One key picks both the icon and the translated title, so a new entry needs an icon in
   * `menuIcons` and a text of the same name.
   */
  text: keyof typeof menuIcons;
  /** URL of the page that the entry opens. */
  opens: string;
  /**
   * Shown in the row beside the title, such as the wallet balance.
   */
  value?: ReactNode;
}

/**
 * Translates inside an observer of its own, so that an entry can be redrawn without the whole
 * menu.
 */
const Item = observer(function Item({ text, opens, value }: ItemProps) {
  return <Row icon={menuIcons[text]} title={t(text)} value={value} to={opens} />;
});

/** Account tab: the customer's menu on phones and tablets. */
export default observer(function MenuScreen() {
  const controller = find(UserController);
  const { isLoggedIn } = morvaneSession;
  // Left out for guests even if the controller still holds a user, so that no subscription of an
  // earlier session decides what they see.
  const user = isLoggedIn ? controller.userInfoModel : undefined;
  const settings = configuration();

  // Asks only for what is not there yet, so returning to this tab does not repeat the requests.
  // Pulling to refresh loads the user again in any case.
  useEffect(() => {
    if (!morvaneSession.isLoggedIn) return;
    if (!controller.userInfoModel) void controller.getUserInfo();
    if (!morvaneSession.rolesLoaded) void morvaneSession.refreshRoles();
  }, [controller]);

  // A setting that the server leaves out counts as on; only an explicit `false` hides the entry.
  // With both unset, the wallet is shown to a customer, but the posts are not, because
  // `biddingStatus` is tested directly and must be true.
  const isOn = (setting: boolean | undefined) => setting !== false;
  // Does not ask for a sign-in, so guests may see the invitation too. It excludes those who can
  // already use the provider mode, hence the switch and the invitation never appear together.
  const mayJoin = settings.providerSelfRegistration && !morvaneSession.canUseProviderMode;

  // The provider switch is drawn with a fixed `on={false}`: this menu belongs to the customer
  // mode, so any change means leaving for the other one. The subscription entry also remains for
  // customers who have a plan while the feature is switched off, and then leads to their own
  // subscription.
  return (
    <Screen
      cards
      width={720}
      back={false}
      title={t('account')}
      head={<AccountHeader />}
      onRefresh={async () => {
        // Guests have no user to load, so for them the refresh ends at once.
        if (isLoggedIn) await controller.getUserInfo();
      }}
    >
      <div className="flex flex-col gap-3">
        {morvaneSession.canUseProviderMode && (
          <Rows>
            <Row
              title={
                <Switch
                  label={t('provider_mode')}
                  on={false}
                  onChange={() => modeController.switchTo('provider')}
                  className="font-medium"
                />
              }
            />
          </Rows>
        )}
        {!isLoggedIn && (
          <Rows>
            <Row icon={menuIcons.sign_in} title={t('sign_in_or_join')} to={signInPage()} />
            {settings.guestCheckout && <Item text="track_booking" opens={pages.trackBooking({})} />}
          </Rows>
        )}
        {mayJoin && (
          <Rows>
            <Row
              icon={PencilRuler}
              title={t('join_as_a_provider')}
              onClick={() => modeController.enterMode('provider', { from: 'customer' })}
            />
          </Rows>
        )}
        {isLoggedIn && isOn(settings.walletStatus) && (
          <Rows>
            <Item text="my_wallet" value={<Balance />} opens={pages.wallet({})} />
          </Rows>
        )}
      </div>

      <Rows title={t('my_activity')}>
        {settings.biddingStatus && <Item text="my_posts" opens={pages.myPosts({})} />}
        <Item text="my_favorite" opens={pages.favorite({})} />
        {isLoggedIn && isOn(settings.loyaltyPointStatus) && (
          <Item text="loyalty_point" opens={pages.points({})} />
        )}
        <Item text="vouchers" opens={pages.vouchers({ fromCheckout: 'menu' })} />
        {settings.referralEarningStatus && <Item text="refer_and_earn" opens={pages.referAndEarn({})} />}
      </Rows>

      <Rows title={t('account_and_payments')}>
        <Item text="profile" opens={pages.profile({})} />
        {isLoggedIn && (isOn(settings.isProMemberFeatureEnabled) || user?.subscribedPlan) && (
          <Item
            text="subscription_plan"
            opens={user?.subscribedPlan ? pages.mySubscription({}) : pages.subscriptions({})}
          />
        )}
        <Item text="service_area" opens={pages.serviceArea({})} />
      </Rows>

      <Rows title={t('settings')}>
        <Item text="preferences" opens={pages.settings({})} />
        <Item text="account" opens={pages.accountSettings({})} />
        <Item text="support_and_policies" opens={pages.businessPages({})} />
        <OwnPageRows pageOf={(page) => pages.businessPages({ page })} />
      </Rows>

      <p className="text-hint text-small py-8 text-center">
        {t('app_version')} {digits(appVersion)}
      </p>
    </Screen>
  );
});

/** Wallet balance, with a placeholder instead of zero while it loads. */
const Balance = observer(function Balance() {
  // Reads the load itself instead of `userInfoModel`, because the failure matters as well: without
  // it, the placeholder would stay forever after a failed request.
  const { value: user, failed } = find(UserController).userInfo;
  // Tested before the failure, so a user that is present keeps the balance visible, and a real
  // balance of zero is shown as an amount.
  if (user)
    return (
      <span className="text-large text-ink font-bold">{PriceConverter.exactly(user.walletBalance)}</span>
    );
  return failed ? null : <TextSkeleton className="text-large w-24" />;
});
