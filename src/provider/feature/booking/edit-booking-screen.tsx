/*
 * Adds the choice of a serviceman to the shared editing page. The field and that page work on the
 * same `edit` object, so a choice made here becomes part of the edit without a request of its own.
 */
import { UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { chooseServiceman } from '#/provider/feature/servicemen/choose-serviceman';
import { nameOf } from '#/provider/feature/servicemen/serviceman-model';
import type { BookingKind } from '#/shared/booking/shown-booking';
import type { BookingEdit } from '#/shared/job/edit/booking-edit';
import { EditBookingScreen } from '#/shared/job/edit/edit-booking-screen';
import { FieldButton } from '#/ui/fields/field-button';
import { t } from '#/ui/texts';

/** The shared page to edit a booking, with an additional field for the serviceman. */
export default function PvEditBookingScreen(props: { kind?: BookingKind; id?: string }) {
  return <EditBookingScreen {...props} people={(edit) => <ServicemanField edit={edit} />} />;
}

const ServicemanField = observer(function ServicemanField({ edit }: { edit: BookingEdit }) {
  const choose = async () => {
    // The current serviceman's id goes along, and is undefined if nobody is assigned.
    const chosen = await chooseServiceman({ current: edit.serviceman?.id });
    // Leaving the chooser without a choice keeps the serviceman as before. Only the id and the
    // name are stored, and the field shows the name.
    if (chosen) edit.serviceman = { id: chosen.id, name: nameOf(chosen) };
  };
  return (
    <FieldButton
      label={t('who_does_the_job')}
      value={edit.serviceman?.name}
      placeholder={t('nobody_assigned')}
      icon={<UserRound size={20} />}
      onClick={() => void choose()}
    />
  );
});
