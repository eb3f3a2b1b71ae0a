/*
 * Draws a serviceman in a small centred column, from the account in `user`. It loads and changes
 * nothing; a caller that wants the name to do something passes its own content for it, as the
 * cards of the team list do with a link.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { SharedImages } from '#/shared/images/pictures';
import { phoneText } from '#/shared/phone/phone-text';
import { Chip } from '#/ui/chip';
import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';

import { nameOf, type ServicemanModel } from './serviceman-model';

interface ServicemanFaceProps {
  serviceman: ServicemanModel;
  /** Content in place of the plain name, such as a link. */
  name?: ReactNode;
}

/** Picture, name, phone number and status of a serviceman. */
export const ServicemanFace = observer(function ServicemanFace({ serviceman, name }: ServicemanFaceProps) {
  // A missing `isActive` counts as inactive: the picture turns grey and the chip appears, just as
  // with `false`.
  const { phone, profileImageFullPath, isActive } = serviceman.user;
  // `name` gives way to the plain name only if it is `null` or `undefined`.
  return (
    <span className="flex w-full min-w-0 flex-col items-center text-center">
      <Picture
        src={profileImageFullPath}
        alt=""
        placeholder={SharedImages.userPlaceHolder}
        className={`size-15 rounded-full ${isActive ? '' : 'opacity-50 grayscale'}`}
      />
      <span className="mt-2 line-clamp-2 font-medium wrap-anywhere">{name ?? nameOf(serviceman)}</span>
      <span dir="ltr" className="text-small text-hint max-w-full">
        {phone ? phoneText(phone) : t('no_phone_number')}
      </span>
      {!isActive && (
        <span className="mt-1.5">
          <Chip>{t('inactive')}</Chip>
        </span>
      )}
    </span>
  );
});
