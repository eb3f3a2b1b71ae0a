import { observer } from 'mobx-react-lite';

import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';

const pathOf = (address = '') => address.split('?')[0];

interface OtherWayProps {
  question: string;
  label: string;
  address: string;
}

/**
 * Link from the sign-in page to the sign-up page, or from there to the sign-in. If the user has just come
 * from the linked page, a tap goes back to it.
 */
export const OtherWay = observer(function OtherWay({ question, label, address }: OtherWayProps) {
  const open = () => {
    const below = navigator.pages.at(-2)?.address;
    if (pathOf(below) === pathOf(address)) navigator.back();
    else navigator.to(address);
  };
  return (
    <p className="text-hint text-default flex flex-wrap items-center justify-center gap-x-1">
      {question}
      <Button look="plain" onClick={open}>
        {label}
      </Button>
    </p>
  );
});
