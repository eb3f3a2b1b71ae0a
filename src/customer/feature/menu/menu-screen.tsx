import {
  Award,
  CircleUserRound,
  FileText,
  Gift,
  Heart,
  HelpCircle,
  LogIn,
  type LucideIcon,
  MapIcon,
  Newspaper,
  PencilRuler,
  SlidersHorizontal,
  Star,
  TicketPercent,
  UserRound,
  Wallet,
} from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';

import { configuration } from '#/customer/api/configuration';
import { signInPage } from '#/customer/feature/auth/redirect';
import { UserController } from '#/customer/feature/profile/user-controller';
import { pages } from '#/customer/pages';
import { modeController } from '#/mode/mode-controller';
import { appVersion } from '#/shared/configuration/version';
import { titleOfPage } from '#/shared/html/html-type';
import { PriceConverter } from '#/shared/money/price-converter';
import { morvaneSession } from '#/shared/session/session';
import { AccountSection, AccountTile } from '#/ui/account-tile';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Skeleton } from '#/ui/skeleton';
import { Switch } from '#/ui/switch';
import { digits, t } from '#/ui/texts';

import { AccountHeader } from './account-header';

const to = (address: string) => () => navigator.to(address);

/** The account tab: who is signed in, and the way to all that is theirs. */
export default observer(function MenuScreen() {
  const controller = find(UserController);
  const { isLoggedIn } = morvaneSession;
  const user = isLoggedIn ? controller.userInfoModel : undefined;
  const settings = configuration();

  useEffect(() => {
    if (!morvaneSession.isLoggedIn) return;
    if (!controller.userInfoModel) void controller.getUserInfo();
    if (!morvaneSession.rolesLoaded) void morvaneSession.refreshRoles();
  }, [controller]);

  const isOn = (setting: boolean | undefined) => setting !== false;
  const mayJoin = settings.providerSelfRegistration && !morvaneSession.canUseProviderMode;

  return (
    <Screen
      cards
      width={720}
      back={false}
      title={t('account')}
      bar={<AccountHeader />}
      onRefresh={async () => {
        if (isLoggedIn) await controller.getUserInfo();
      }}
    >
      <div className="desktop:mt-4 flex flex-col gap-3">
        {morvaneSession.canUseProviderMode && (
          <div className="card px-4 py-1.5">
            <Switch
              label={t('provider_mode')}
              on={false}
              onChange={() => modeController.switchTo('provider')}
              className="font-medium"
            />
          </div>
        )}
        {!isLoggedIn && (
          <ActionCard icon={LogIn} onClick={to(signInPage())}>
            {t('sign_in_or_join')}
          </ActionCard>
        )}
        {mayJoin && (
          <ActionCard icon={PencilRuler} onClick={() => modeController.enterMode('provider')}>
            {t('join_as_a_provider')}
          </ActionCard>
        )}
        {isLoggedIn && isOn(settings.walletStatus) && (
          <ActionCard icon={Wallet} onClick={to(pages.wallet({}))} end={<Balance />}>
            {t('my_wallet')}
          </ActionCard>
        )}
      </div>

      <AccountSection title={t('my_activity')}>
        {settings.biddingStatus && (
          <AccountTile icon={Newspaper} title={t('my_posts')} onClick={to(pages.myPosts({}))} />
        )}
        <AccountTile icon={Heart} title={t('my_favorite')} onClick={to(pages.favorite({}))} />
        {isLoggedIn && isOn(settings.loyaltyPointStatus) && (
          <AccountTile icon={Star} title={t('loyalty_point')} onClick={to(pages.points({}))} />
        )}
        <AccountTile
          icon={TicketPercent}
          title={t('vouchers')}
          onClick={to(pages.vouchers({ fromCheckout: 'menu' }))}
        />
        {settings.referralEarningStatus && (
          <AccountTile icon={Gift} title={t('refer_and_earn')} onClick={to(pages.referAndEarn({}))} />
        )}
      </AccountSection>

      <AccountSection title={t('account_and_payments')}>
        <AccountTile icon={UserRound} title={t('profile')} onClick={to(pages.profile({}))} />
        {isLoggedIn && (isOn(settings.isProMemberFeatureEnabled) || user?.subscribedPlan) && (
          <AccountTile
            icon={Award}
            title={t('subscription_plan')}
            onClick={to(user?.subscribedPlan ? pages.mySubscription({}) : pages.subscriptions({}))}
          />
        )}
        <AccountTile icon={MapIcon} title={t('service_area')} onClick={to(pages.serviceArea({}))} />
      </AccountSection>

      <AccountSection title={t('settings')}>
        <AccountTile icon={SlidersHorizontal} title={t('preferences')} onClick={to(pages.settings({}))} />
        <AccountTile icon={CircleUserRound} title={t('account')} onClick={to(pages.accountSettings({}))} />
        <AccountTile
          icon={HelpCircle}
          title={t('support_and_policies')}
          onClick={to(pages.businessPages({}))}
        />
        {settings.businessPages
          ?.filter(({ pageKey, title }) => pageKey && title && !titleOfPage(pageKey))
          .map(({ pageKey = '', title = '' }) => (
            <AccountTile
              key={pageKey}
              icon={FileText}
              title={title}
              onClick={to(pages.businessPages({ page: pageKey }))}
            />
          ))}
      </AccountSection>

      <p className="text-hint text-small py-8 text-center">
        {t('app_version')} {digits(appVersion)}
      </p>
    </Screen>
  );
});

/** Nobody is told that they have nothing before that is known. */
const Balance = observer(function Balance() {
  const { value: user, failed } = find(UserController).userInfo;
  if (user) return PriceConverter.convertPrice(user.walletBalance ?? 0);
  return failed ? null : <Skeleton className="h-6 w-24" />;
});

interface ActionCardProps {
  icon: LucideIcon;
  onClick: () => unknown;
  children: string;
  end?: ReactNode;
}

function ActionCard({ icon: Icon, onClick, children, end }: ActionCardProps) {
  return (
    <button
      type="button"
      onClick={onClick}
      className="card hover:bg-hover text-large flex min-h-14 items-center gap-3.5 px-4 py-3 text-start font-medium"
    >
      <Icon size={22} strokeWidth={1.8} aria-hidden className="text-accent shrink-0" />
      <span className="min-w-0 flex-1">{children}</span>
      {end && <span className="text-extra-large font-bold">{end}</span>}
    </button>
  );
}
