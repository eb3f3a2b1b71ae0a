/*
 * Draws the footer from the business settings that configuration() returns, so contacts, store
 * badges and social links appear only where the settings supply them. FooterView lays out the
 * columns and leaves the pieces to small components: Contact for one line of contact data,
 * LinkList and FooterButton for links within the app, SocialMedia for the business's profiles.
 * FooterView and SocialMedia are observers and call configuration() while rendering, so a change
 * to observable settings redraws them. The last quick link is a button, because it changes the
 * mode of the app instead of opening a page.
 */
import { Globe, Mail, MapPin, Phone } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { configuration } from '#/customer/api/configuration';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { modeController } from '#/mode/mode-controller';
import { safeLink } from '#/platform/links';
import { firstNumber } from '#/shared/phone/call';
import { phoneText } from '#/shared/phone/phone-text';
import { morvaneSession } from '#/shared/session/session';
import { leaving } from '#/ui/leaving';
import { PageLink } from '#/ui/page-link';
import { t } from '#/ui/texts';

import { Newsletter } from './newsletter';
import { Outside, StoreBadges } from './outside';

/** Footer on wide windows: newsletter, contacts and links. */
export default observer(function FooterView() {
  const settings = configuration();
  const { appUrlPlaystore, appUrlAppstore, businessEmail, businessPhone } = settings;
  // Decides both the label and the action of the last quick link. If true, the button reads
  // 'provider_mode' and switches to that mode. If false, it appears only with
  // providerSelfRegistration turned on, reads 'become_a_provider' and calls enterMode, telling it
  // that the customer mode is where it came from. Either action is handed to leaving.toGo rather
  // than run directly.
  const { canUseProviderMode } = morvaneSession;
  return (
    <footer className="text-small bg-primary shrink-0 text-white/85 in-data-[theme=dark]:bg-[color-mix(in_srgb,var(--card)_55%,black)] print:hidden">
      <Newsletter />
      <div className="mx-auto flex max-w-[1200px] justify-between gap-10 py-12 *:min-w-0">
        <section className="w-72">
          <img src={Images.logoWhite} alt={settings.businessName ?? 'Morvane'} className="mb-5 w-36" />
          <Contact icon={<MapPin size={18} />}>{settings.businessAddress}</Contact>
          <SocialMedia />
        </section>
        {(appUrlPlaystore || appUrlAppstore) && (
          <section className="w-80">
            <h2 className="text-default font-medium text-white">{t('download_our_app')}</h2>
            <p className="mt-1.5">{t('download_our_app_from_google_play_store')}</p>
            <div className="mt-4">
              <StoreBadges />
            </div>
            <h2 className="mt-6 mb-2 font-medium text-white">{t('contact_us')}</h2>
            <Contact icon={<Mail size={18} />} link={businessEmail && `mailto:${businessEmail}`}>
              {businessEmail}
            </Contact>
            <Contact icon={<Phone size={18} />} link={businessPhone && `tel:${firstNumber(businessPhone)}`}>
              {businessPhone && phoneText(businessPhone)}
            </Contact>
          </section>
        )}
        <LinkList title={t('useful_link')}>
          <FooterButton to={pages.privacyPolicy({})}>{t('privacy_policy')}</FooterButton>
          <FooterButton to={pages.termsAndConditions({})}>{t('terms_and_conditions')}</FooterButton>
          <FooterButton to={pages.aboutUs({})}>{t('about_us')}</FooterButton>
          <FooterButton to={pages.support({})}>{t('contact_us')}</FooterButton>
        </LinkList>
        <LinkList title={t('quick_links')}>
          <FooterButton to={pages.offers({})}>{t('current_offers')}</FooterButton>
          <FooterButton to={pages.search({ fromPage: 'popular' })}>{t('popular_services')}</FooterButton>
          <FooterButton to={pages.categories({})}>{t('categories')}</FooterButton>
          {(canUseProviderMode || settings.providerSelfRegistration) && (
            <li>
              <button
                type="button"
                onClick={() =>
                  leaving.toGo(() =>
                    canUseProviderMode
                      ? modeController.switchTo('provider')
                      : modeController.enterMode('provider', { from: 'customer' }),
                  )
                }
                className={linkLook}
              >
                {t(canUseProviderMode ? 'provider_mode' : 'become_a_provider')}
              </button>
            </li>
          )}
        </LinkList>
      </div>
      <p className="bg-black/25 py-4 text-center">{settings.footerText}</p>
    </footer>
  );
});

/**
 * Shared by the page links and the provider button, so that the two look alike in one list. It may
 * stand below FooterView because it is read only when the footer renders, after the whole module
 * has run.
 */
const linkLook =
  'flex min-h-11 items-center text-start outline-white hover:text-white hover:underline underline-offset-4';

/**
 * The children go straight into a ul, so each has to render an li, as FooterButton does; the
 * provider button brings its own.
 */
const LinkList = ({ title, children }: { title: string; children: ReactNode }) => (
  <section>
    <h2 className="text-default font-medium text-white">{title}</h2>
    <div className="bg-accent mt-2 mb-2 h-0.5 w-12 rounded-full" />
    <ul>{children}</ul>
  </section>
);

const FooterButton = ({ to, children }: { to: string; children: string }) => (
  <li>
    <PageLink to={to} className={linkLook}>
      {children}
    </PageLink>
  </li>
);

/**
 * Both link and children may be undefined, so callers can pass settings that aren't filled in
 * without checking them first.
 */
interface ContactProps {
  icon: ReactNode;
  link?: string | undefined;
  children: string | undefined;
}

function Contact({ icon, link, children }: ContactProps) {
  // Hides the whole line, icon included, when the setting is missing or empty. The caller's
  // 'businessEmail && ...' then yields an undefined or empty link too, so no bare 'mailto:' is
  // ever shown.
  if (!children) return null;
  const content = (
    <>
      <span aria-hidden className="shrink-0">
        {icon}
      </span>
      <span className="min-w-0 break-words">{children}</span>
    </>
  );
  const look = 'flex min-h-9 items-center gap-2.5';
  // An entry without a link, such as the postal address, becomes plain text with the same layout.
  // The phone line links to the result of firstNumber but shows the result of phoneText, so the
  // dialled and the displayed text can differ.
  return link ? (
    <a href={safeLink(link)} className={`${look} outline-white hover:underline`}>
      {content}
    </a>
  ) : (
    <p className={look}>{content}</p>
  );
}

/**
 * The keys are compared exactly with the media name in the settings, including upper and lower
 * case: 'facebook' finds its icon, while 'Facebook' or an unlisted name gets the globe. To support
 * another network, add its name here with an image.
 */
const socialIcons: Readonly<Record<string, string>> = {
  facebook: Images.facebookIcon,
  linkedin: Images.linkedinIcon,
  youtube: Images.youtubeIcon,
  twitter: Images.twitterIcon,
  instagram: Images.instagramIcon,
  pinterest: Images.pinterestIcon,
};

const SocialMedia = observer(function SocialMedia() {
  // Keeps the entries whose status is truthy; a missing list counts as an empty one.
  const active = configuration().socialMedia?.filter(({ status }) => status) ?? [];
  // Without this, the dividing line and the 'follow_us_on' heading would stand above nothing.
  if (active.length === 0) return null;
  return (
    <div className="mt-4 border-t border-white/20 pt-4">
      <h2>{t('follow_us_on')}</h2>
      <div className="mt-1.5 -ml-1 flex flex-wrap">
        {active.map(({ id, media = '', link }) => (
          <Outside
            key={id}
            link={link}
            name={media}
            className="grid size-11 place-items-center rounded-full outline-white"
          >
            <span className="text-primary grid size-8 place-items-center rounded-full bg-white">
              {socialIcons[media] ? (
                <img src={socialIcons[media]} alt="" className="size-4.5" />
              ) : (
                <Globe size={18} />
              )}
            </span>
          </Outside>
        ))}
      </div>
    </div>
  );
});
