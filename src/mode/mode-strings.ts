import { storedLanguage } from '#/shared/language/stored-language';
import { texts } from '#/ui/texts';

const bengali = {
  'Services. On Demand.': 'সার্ভিস। যখন দরকার।',
  Buyer: 'বায়ার',
  'I need someone for a job': 'আমার কাজের জন্য লোক লাগবে',
  Provider: 'প্রোভাইডার',
  'I want to work and earn': 'আমি কাজ করে আয় করতে চাই',
  Skip: 'এড়িয়ে যান',
  'Sign In': 'সাইন ইন',
} as const;

export type ModeText = keyof typeof bengali;

/** Texts of the role chooser, which is shown before any language file has loaded. */
export const ModeStrings = {
  load() {
    texts.use(storedLanguage(), texts.table);
  },

  of(english: ModeText): string {
    return texts.language === 'bn' ? bengali[english] : english;
  },
};
