import type { TextKey } from '#/ui/texts';

/** Keys of the published texts that always exist, such as the terms. The server uses the same keys. */
export const HtmlType = {
  termsAndCondition: 'terms-and-conditions',
  aboutUs: 'about-us',
  privacyPolicy: 'privacy-policy',
  cancellationPolicy: 'cancellation-policy',
  refundPolicy: 'refund-policy',
} as const;

const titles: Readonly<Record<string, TextKey>> = {
  'about-us': 'about_us',
  'terms-and-conditions': 'terms_and_conditions',
  'privacy-policy': 'privacy_policy',
  'cancellation-policy': 'cancellation_policy',
  'refund-policy': 'refund_policy',
} satisfies Record<(typeof HtmlType)[keyof typeof HtmlType], TextKey>;

/** Returns the text key of a page's title, or `undefined` for a page that Morvane's office has added. */
export const titleOfPage = (key: string): TextKey | undefined => titles[key];
