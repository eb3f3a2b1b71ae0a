import { firstLetter } from '#/ui/pictures/initials';

/** First letter of a customer's name, in place of a picture. */
export const CustomerInitial = ({ name = '' }: { name?: string | undefined }) => (
  <span
    aria-hidden
    className="bg-soft text-brand grid size-10 shrink-0 place-items-center rounded-full text-[min(var(--size-large),20px)] font-medium"
  >
    {firstLetter(name.trim()).toUpperCase() || '?'}
  </span>
);
