/*
 * Draws the checkout's progress as an ordered list, from a fixed array whose order decides which
 * steps look finished, current or still ahead. The component keeps no state of its own: the caller
 * passes a step's name, and the name's position in the array is compared with each item's index.
 */
import { Check, CircleCheck, ReceiptText, Wallet } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { t } from '#/ui/texts';

const steps = [
  { name: 'orderDetails', text: 'booking_details', Icon: ReceiptText },
  { name: 'payment', text: 'payment', Icon: Wallet },
  { name: 'complete', text: 'complete', Icon: CircleCheck },
] as const;

/** The steps of the checkout, with the current one highlighted. */
export const CheckoutHeaderWidget = observer(function CheckoutHeaderWidget({
  step,
}: {
  step: (typeof steps)[number]['name'];
}) {
  // The type of `step` is derived from the array, so a match is found. For 'payment' this is 1:
  // index 0 gets the check mark, index 1 the highlight, and index 2 stays pale.
  const current = steps.findIndex(({ name }) => name === step);
  return (
    <ol className="mx-auto mb-5 flex w-full max-w-107">
      {steps.map(({ name, text, Icon }, index) => {
        const isDone = index < current;
        const isCurrent = index === current;
        // The current step doubles as a heading. Its `tabIndex` of -1 lets code move the focus
        // there without adding a tab stop.
        const Name = isCurrent ? 'h2' : 'span';
        return (
          <li
            key={name}
            aria-current={isCurrent ? 'step' : undefined}
            // Hide later steps from screen readers, which would read them like finished ones.
            aria-hidden={index > current}
            className={`relative flex flex-1 flex-col items-center gap-1.5 ${index > 0 ? `before:absolute before:top-[17px] before:right-[calc(50%+25px)] before:left-[calc(-50%+25px)] before:h-[3px] before:rounded-full ${index <= current ? 'before:bg-accent' : 'before:bg-line'}` : ''}`}
          >
            <span
              className={`grid size-9.5 place-items-center rounded-full ${isDone ? 'bg-accent text-white' : isCurrent ? 'bg-filled text-on-primary ring-accent/35 ring-4' : 'border-edge/40 text-hint border-[1.5px]'}`}
            >
              {isDone ? <Check size={20} aria-hidden /> : <Icon size={20} strokeWidth={1.7} aria-hidden />}
            </span>
            <Name
              tabIndex={isCurrent ? -1 : undefined}
              className={`text-small text-center ${isDone || isCurrent ? 'font-medium' : 'text-hint'}`}
            >
              {t(text)}
            </Name>
          </li>
        );
      })}
    </ol>
  );
});
