import { Button } from '#/ui/button';
import { t } from '#/ui/texts';

import { morvanePush } from './push-hub';

/**
 * Button that opens the last tapped notification in the app of the account's other role. Shown if this app
 * can't find the notification's page.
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
