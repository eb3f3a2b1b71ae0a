/*
 * Offers guests three ways on from a page that needs an account: registration by email, sign-in,
 * or Google and Facebook. `redirect` goes into each of them, so the wanted page can open
 * afterwards. The close button and the block of choices are built once as elements, and the layout
 * then decides where each one appears.
 */
import { X } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { configuration } from '#/customer/api/configuration';
import { signInPage } from '#/customer/feature/auth/redirect';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { OtherWay } from '#/shared/auth/other-way';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { richText } from '#/ui/rich-text';
import { Screen } from '#/ui/screen';
import { isTextKey, t } from '#/ui/texts';
import { layout } from '#/ui/width';
import { word } from '#/ui/words';

import { offeredMedia, SocialLoginWidget } from './social-login-widget';

interface JoinProps {
  /** URL of the page that needs an account; `title` is the text key of that page's title. */
  redirect?: string | undefined;
  /**
   * A value that is no known text key is ignored, and the page then shows just its general
   * description.
   */
  title?: string | undefined;
}

/** Page that invites guests to register or sign in when they open something that needs an account. */
const JoinMorvaneScreen = observer(function JoinMorvaneScreen({ redirect, title }: JoinProps) {
  // Only styled like a link: the whole sentence around it is one button that opens the terms, so a
  // real link here would nest two controls.
  const terms = <span className="link font-medium">{t('terms_of_service')}</span>;
  // Stays in the footer on phones and follows the other content on wider screens. Tracking a
  // booking without an account is offered only while the configuration allows guest checkout.
  const ways = (
    <div className="flex flex-col gap-1">
      <Button wide onClick={() => navigator.to(pages.signUp({ redirect }))}>
        {t('continue_with_email')}
      </Button>
      <OtherWay question={t('already_have_an_account')} label={t('sign_in')} address={signInPage(redirect)} />
      {configuration().guestCheckout && (
        <OtherWay
          question={t('booked_without_account')}
          label={t('track_booking')}
          address={pages.trackBooking({})}
        />
      )}
    </div>
  );
  const close = (
    <button
      type="button"
      className="icon-button size-11"
      aria-label={word('close')}
      onClick={() => {
        // When `pressBack` returns false, the start page replaces all pages, so that closing still
        // leads somewhere.
        if (!navigator.pressBack()) navigator.replaceAll('/');
      }}
    >
      <X size={26} />
    </button>
  );
  // Both `layout.isPhone` conditions must stay opposites for each element, or the close button and
  // the choices would appear twice or not at all.
  return (
    <Screen
      name={t('join_morvane')}
      width={480}
      bar={<div className="flex min-h-14 items-center px-2 pt-(--safe-top)">{layout.isPhone && close}</div>}
      footer={layout.isPhone && ways}
    >
      <div className="flex items-center justify-between">
        <img src={Images.logo} alt="Morvane" className="h-11" />
        {!layout.isPhone && <div className="-me-2.5">{close}</div>}
      </div>
      <h1 className="text-huge mt-6 leading-tight font-bold">{t('join_morvane')}</h1>
      <p className="text-large mt-3">
        {title && isTextKey(title) && `${t('join_morvane_to_use', { feature: t(title) })} `}
        {t('join_morvane_description')}
      </p>
      <button
        type="button"
        className="text-hint text-default mt-2 min-h-11 self-start text-start"
        onClick={() => navigator.to('/terms-and-conditions')}
      >
        {richText(t('by_joining_you_agree_to'), { terms })}
      </button>
      {offeredMedia().length > 0 && (
        <div className="mt-6">
          <SocialLoginWidget redirect={redirect} />
        </div>
      )}
      {!layout.isPhone && <div className="mt-8">{ways}</div>}
    </Screen>
  );
});
export default JoinMorvaneScreen;
