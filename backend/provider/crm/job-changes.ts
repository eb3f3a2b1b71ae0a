import type { Ask } from '../../ask.ts';
import { notify, servicemanAccount } from '../../notify.ts';
import type { Offer } from '../../tables/chat.ts';
import type { CrmJob } from '../../tables/crm.ts';
import { say, type Text } from '../../words.ts';

export function tellServiceman(
  ask: Ask,
  job: CrmJob,
  title: Text,
  crm_type = 'job_status',
  id = job.serviceman_id,
) {
  const { backend } = ask;
  const notice = { type: 'crm', crm_type, title, body: job.title, job_id: job.id };
  notify(backend, servicemanAccount(backend, id), 'provider-serviceman', notice);
}

export const isOver = ({ status }: CrmJob) => status === 'completed' || status === 'canceled';

/** Notifies the new serviceman of a job, and the former one, who would otherwise still go there. */
export function tellAssigned(ask: Ask, job: CrmJob, former: string | null = null) {
  if (job.serviceman_id === former || isOver(job)) return;
  tellServiceman(ask, job, say('কাজটি আর আপনার নয়', 'This job is no longer yours'), 'job_status', former);
  tellServiceman(ask, job, say('আপনাকে নতুন কাজ দেওয়া হয়েছে', 'You have been assigned a job'), 'job_assigned');
}

/** Notifies the serviceman and the customer that a job is cancelled, and withdraws the offer behind it. */
export function callOff(ask: Ask, job: CrmJob) {
  const title = say('কাজটি বাতিল হয়েছে', 'The job has been cancelled');
  tellServiceman(ask, job, title);
  changeOffer(ask, job, { status: 'withdrawn' }, title);
}

/** Changes the offer from which a job was made, and notifies its customer. */
export function changeOffer(ask: Ask, job: CrmJob, change: Partial<Offer>, title: Text) {
  const offer = ask.state.offers.first((one) => one.crm_job_id === job.id);
  if (!offer) return;
  Object.assign(offer, change);
  notify(ask.backend, ask.state.accounts.get(offer.customer_id), 'customer', {
    type: 'crm',
    crm_type: 'offer',
    title,
    body: offer.title,
    offer_id: offer.id,
    channel_id: offer.channel_id,
  });
}

export function removeJob(ask: Ask, job: CrmJob) {
  ask.state.crmJobs.delete(job.id);
  if (!isOver(job)) callOff(ask, job);
}
