/*
 * Translates the status and turns underscores left in the text into spaces; a missing status
 * counts as an empty one.
 */
import { observer } from 'mobx-react-lite';

import { StatusChip } from '#/ui/status/status-chip';
import { translate } from '#/ui/texts';

/** Coloured chip with a booking's status. */
export const BookingStatusButtonWidget = observer(function BookingStatusButtonWidget({
  status = '',
}: {
  status?: string | undefined;
}) {
  return <StatusChip status={status}>{translate(status).replaceAll('_', ' ')}</StatusChip>;
});
