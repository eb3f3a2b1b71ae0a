import type { TextKey } from '#/ui/texts';

/** The pages that every business has, by the keys under which the server keeps them. */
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

/** The page's title as the app has it; none for the pages that a business adds. */
export const titleOfPage = (key: string): TextKey | undefined => titles[key];
