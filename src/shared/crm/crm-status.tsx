import { observer } from 'mobx-react-lite';

import { StatusChip, statusColor } from '#/ui/status/status-chip';
import { serverWord } from '#/ui/texts';

/** How far a job, an invoice or a lead is, in its colour. */
export const CrmStatus = observer(function CrmStatus({ status = '' }: { status?: string | undefined }) {
  return <StatusChip status={kindOf(status)}>{crmStatusLabel(status)}</StatusChip>;
});

/** Here much is under way, and what still waits must stand out from that. */
const kindOf = (status: string) => ({ pending: 'new', due: 'unpaid' })[status] ?? status;

export const crmStatusColor = (status: string) => statusColor(kindOf(status));

export const crmStatusLabel = (status: string) => (status ? serverWord('crm_status', status) : '–');
