import { Button } from '#/ui/button';
import { t } from '#/ui/texts';

import { morvanePush } from './push-hub';

/**
 * A button that opens the last tapped notification in the account's other role. Shown if its page wasn't
 * found in this one.
 */
export function InOtherRole() {
  const role = morvanePush.otherRole;
  return (
    role && (
      <Button className="self-center" onClick={() => morvanePush.openInOtherRole()}>
        {t(role === 'provider' ? 'see_it_as_provider' : 'see_it_as_customer')}
      </Button>
    )
  );
}
