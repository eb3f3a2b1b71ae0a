import { observer } from 'mobx-react-lite';

import { ChangePasswordForm } from '#/shared/form/change-password-form';
import { find } from '#/ui/registry';

import { questionsTo } from './profile-questions';
import { UserController } from './user-controller';

/** Form to change the password. Its request also sends the rest of the profile unchanged. */
export const EditProfileAccountInfo = observer(function EditProfileAccountInfo() {
  const users = find(UserController);
  const save = async (password: string) => {
    // Load the newest profile first, or the request would undo changes made on another device.
    const user = await users.refresh();
    if (!user) return false;
    const { firstName = '', lastName = '', email = '', phone = '' } = user;
    const answers = questionsTo(user);
    return users.updateUserProfile({ firstName, lastName, email, phone, password, answers });
  };
  return <ChangePasswordForm save={save} />;
});
