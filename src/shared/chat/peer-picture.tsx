/*
 * Shows a chat partner's picture in a circle, with one placeholder for the administration and
 * another for everyone else.
 */
import { observer } from 'mobx-react-lite';

import { SharedImages } from '#/shared/images/pictures';
import { Picture } from '#/ui/pictures/picture';

import type { ConversationUser } from './conversation-models';
import { isAdministration, pictureOf } from './peer';

interface PeerPictureProps {
  /**
   * May be undefined: `pictureOf` then finds no picture, and the user placeholder is passed along.
   */
  user: ConversationUser | undefined;
  className: string;
}

export const PeerPicture = observer(function PeerPicture({ user, className }: PeerPictureProps) {
  return (
    <Picture
      src={pictureOf(user)}
      alt=""
      placeholder={isAdministration(user) ? SharedImages.adminPlaceHolder : SharedImages.userPlaceHolder}
      className={`rounded-full ${className}`}
    />
  );
});
