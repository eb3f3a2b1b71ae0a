/*
 * Shows the landing page and starts loading its content when it mounts. The bar with the search
 * section doesn't wait for the content; the sections below do. They take no props: each finds the
 * same controller and reads its texts and picture there. Parts whose texts or settings are missing
 * are left out, such as a step, the store badges or the phone button.
 */
import { MessageCircle, Phone } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { configuration } from '#/customer/api/configuration';
import { pages } from '#/customer/pages';
import { StoreBadges } from '#/customer/site/outside';
import { call } from '#/shared/phone/call';
import { phoneText } from '#/shared/phone/phone-text';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { digits, t } from '#/ui/texts';

import { TestimonialWidget } from './testimonial-widget';
import { WebLandingController } from './web-landing-controller';
import { WebLandingSearchSection } from './web-landing-search-section';

interface LandingPageProps {
  /**
   * Not read on this page. It goes on to `WebLandingSearchSection` together with `route`.
   */
  fromSignUp: boolean;
  /** URL to open once the customer has chosen an address. */
  route?: string | undefined;
}

/** First page of the web site, for visitors who haven't chosen an address yet. */
export default observer(function WebLandingPage(props: LandingPageProps) {
  const landing = find(WebLandingController);
  // `void` makes the effect return undefined. React would take another value for a cleanup
  // function.
  useEffect(() => void landing.getWebLandingContent(), [landing]);
  // The check on `value` is made once, here, so the sections mount only when there is content.
  // Their own `?.` satisfies the type, which still allows undefined.
  return (
    <Screen name={t('home')} bar={<WebLandingSearchSection {...props} />} cards back={false}>
      {landing.webLandingContent.value && (
        <div className="flex flex-col gap-16 py-10">
          <WebMidSection />
          <TestimonialWidget />
          <Download />
          <Support />
        </div>
      )}
    </Screen>
  );
});

/** Section that explains booking in three steps. */
const WebMidSection = observer(function WebMidSection() {
  const { webLandingContent, texts } = find(WebLandingController);
  // The texts have numbered keys, such as `mid_sub_title_1`. A step needs both a title and a
  // description, otherwise it is dropped. The visible number comes from the position after this
  // filter: if step 2 is incomplete, step 3 is shown as 2, without a gap.
  const steps = [1, 2, 3]
    .map((step) => ({
      title: texts[`mid_sub_title_${step}`],
      description: texts[`mid_sub_description_${step}`],
    }))
    .filter(({ title, description }) => title && description);
  // Screen readers get the order from the `ol`, so the drawn number is hidden from them. Titles
  // serve as keys and therefore have to differ from each other.
  return (
    <section className="flex items-center gap-14">
      <Picture
        src={webLandingContent.value?.featureSectionImage}
        alt=""
        className="h-[420px] w-[500px] rounded-3xl"
      />
      <div className="min-w-0 flex-1">
        <h2 className="text-huge leading-tight font-bold">{texts.web_mid_title}</h2>
        <ol className="mt-8 flex flex-col gap-7">
          {steps.map(({ title, description }, index) => (
            <li key={title} className="flex gap-5">
              <span
                aria-hidden
                className="bg-accent/12 text-brand text-over-large grid size-13 shrink-0 place-items-center rounded-2xl font-bold"
              >
                {digits(`${index + 1}`)}
              </span>
              <div className="min-w-0">
                <h3 className="text-extra-large line-clamp-2 font-bold">{title}</h3>
                <p className="text-hint text-large mt-1 line-clamp-5">{description}</p>
              </div>
            </li>
          ))}
        </ol>
      </div>
    </section>
  );
});

/**
 * Invites visitors to get the app. One store URL is enough for the heading, the text and the
 * badges; with neither, only the picture is left, centred in the row.
 */
const Download = observer(function Download() {
  const { webLandingContent, texts } = find(WebLandingController);
  const { appUrlPlaystore, appUrlAppstore } = configuration();
  return (
    <section className="flex items-center justify-center gap-14">
      {(appUrlPlaystore || appUrlAppstore) && (
        <div className="min-w-0 flex-1">
          <h2 className="text-huge leading-tight font-bold">{texts.download_section_title}</h2>
          <p className="text-hint text-extra-large mt-3 mb-7">{texts.download_section_description}</p>
          <StoreBadges />
        </div>
      )}
      <Picture
        src={webLandingContent.value?.downloadSectionImage}
        alt=""
        className="h-[360px] w-[580px] rounded-3xl"
      />
    </section>
  );
});

/**
 * Offers ways to get in touch. The chat button is there regardless of settings, the phone button
 * only if the configuration has a number. That number is called as configured, while the label
 * shows it formatted by `phoneText`.
 */
const Support = observer(function Support() {
  const { webLandingContent, texts } = find(WebLandingController);
  const { businessPhone } = configuration();
  // The negative margins keep the picture from stretching the band. With Tailwind's default
  // spacing it is 240px high and `-my-20` takes 80px off at each end, so it counts as 80px in the
  // layout and can reach beyond the padding.
  return (
    <section className="bg-accent/12 flex items-center justify-between gap-10 rounded-3xl p-12">
      <div className="min-w-0">
        <h2 className="text-huge leading-tight font-bold">{texts.web_bottom_title}</h2>
        <div className="mt-6 flex flex-wrap gap-3">
          <Button icon={<MessageCircle size={20} />} onClick={() => navigator.to(pages.chats({}))}>
            {t('chat')}
          </Button>
          {businessPhone && (
            <Button look="outlined" icon={<Phone size={20} />} onClick={() => call(businessPhone)}>
              {phoneText(businessPhone)}
            </Button>
          )}
        </div>
      </div>
      <Picture
        src={webLandingContent.value?.supportSectionImage}
        alt=""
        className="-my-20 h-60 w-80 rounded-3xl"
      />
    </section>
  );
});
