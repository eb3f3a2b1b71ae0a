import { observer } from 'mobx-react-lite';

import { ChangePasswordForm } from '#/shared/form/change-password-form';
import { find } from '#/ui/registry';

import { questionsTo } from './profile-questions';
import { UserController } from './user-controller';

/** A new password. The rest of the profile goes with it as it is. */
export const EditProfileAccountInfo = observer(function EditProfileAccountInfo() {
  const users = find(UserController);
  const save = async (password: string) => {
    // What was changed elsewhere meanwhile must not be undone.
    const user = await users.refresh();
    if (!user) return false;
    const { firstName = '', lastName = '', email = '', phone = '' } = user;
    const answers = questionsTo(user);
    return users.updateUserProfile({ firstName, lastName, email, phone, password, answers });
  };
  return <ChangePasswordForm save={save} />;
});
