import { Button } from '#/ui/button';
import { t } from '#/ui/texts';

import { morvanePush } from './push-hub';

/** Where a notification has led to nothing: it may be for the account's other role. */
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
