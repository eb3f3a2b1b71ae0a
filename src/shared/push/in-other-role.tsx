import { Button } from '#/ui/button';
import { t } from '#/ui/texts';

import { morvanePush } from './push-hub';

/** A button for a notification whose page isn't found: opens it in the account's other role. */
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
