import { observer } from 'mobx-react-lite';

import { StatusChip } from '#/ui/status-chip';
import { translate } from '#/ui/texts';

/** How far a job, an invoice or a lead is, in its colour. */
export const CrmStatus = observer(function CrmStatus({ status = '' }: { status?: string | undefined }) {
  return <StatusChip status={status}>{crmStatusLabel(status)}</StatusChip>;
});

export const crmStatusLabel = (status: string) => (status ? translate(`crm_status_${status}`) : '–');
