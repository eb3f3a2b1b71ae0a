import { observer } from 'mobx-react-lite';

import { StatusChip, statusColor } from '#/ui/status/status-chip';
import { serverWord } from '#/ui/texts';

/** The status of a job, an invoice or a lead, in its colour. */
export const CrmStatus = observer(function CrmStatus({ status = '' }: { status?: string | undefined }) {
  return <StatusChip status={kindOf(status)}>{crmStatusLabel(status)}</StatusChip>;
});

/**
 * Returns the status whose colour is used. "pending" is shown like "new": its own colour is too close to
 * "processing".
 */
const kindOf = (status: string) => ({ pending: 'new', due: 'unpaid' })[status] ?? status;

export const crmStatusColor = (status: string) => statusColor(kindOf(status));

export const crmStatusLabel = (status: string) => (status ? serverWord('crm_status', status) : '–');
