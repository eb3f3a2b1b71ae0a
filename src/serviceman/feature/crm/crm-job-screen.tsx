/*
 * Shows one CRM job and lets the serviceman report how far it is. OpenCrmJob holds the data: the
 * screen loads it, the details are drawn from the loaded job, and the footer offers the steps that
 * nextSteps allows for its status. A tap on a step asks for confirmation, after which setStatus
 * sends the change and loads the job again, so details and buttons follow the status that the
 * server has by then.
 */
import { BriefcaseBusiness, MapPin, Navigation, Pin, UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { CrmBill } from '#/shared/crm/crm-bill';
import type { CrmJob } from '#/shared/crm/crm-models';
import { crmStatusLabel } from '#/shared/crm/crm-status';
import { JobHead } from '#/shared/crm/job-head';
import { useFresh } from '#/shared/news/use-fresh';
import { CallButton } from '#/shared/phone/call-button';
import { phoneText } from '#/shared/phone/phone-text';
import { confirm } from '#/ui/panels/confirm';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

import { addressOf, nextSteps, OpenCrmJob, openWay } from './crm-jobs';

/** A job for one of the provider's own customers: address, customer, instructions and the next steps. */
export default observer(function SmCrmJobDetailScreen({ id }: { id: string }) {
  // Made on the first render and then kept, so the loaded job isn't lost when the screen renders
  // again. The id is read only at that time.
  const [open] = useState(() => new OpenCrmJob(id));
  // Without a job, the title is the general word for one and there is no footer. The same holds
  // when the job turns null after a reload because it was deleted or given to somebody else, and
  // the body then says that it isn't his.
  const job = open.job.value;
  useFresh(() => open.load(), ['crm']);
  return (
    <Screen
      cards
      width={720}
      title={job?.jobNo || t('crm_job')}
      onRefresh={() => open.load()}
      footer={job && nextSteps(job).length > 0 && <Steps open={open} job={job} />}
    >
      <Loaded load={open.job}>
        {(shown) =>
          shown ? (
            <Details job={shown} />
          ) : (
            <EmptyView picture={<BriefcaseBusiness />} title={t('job_not_yours')} />
          )
        }
      </Loaded>
    </Screen>
  );
});

/**
 * Gets a job that is known to exist. The contact card is always there, with a dash for a missing
 * name, while address, instructions, note and items are left out if empty. The bill gets the job
 * without its subtotal: the undefined comes after the spread and so replaces the job's own value.
 */
const Details = observer(function Details({ job }: { job: CrmJob }) {
  const { customer, customerNote, items = [], pinnedInstructions = [] } = job;
  const { name, phone = '' } = customer ?? {};
  // The job's own address comes before the customer's. The button for directions calls openWay,
  // which picks the address by the same function, so the map leads to the address that is shown.
  const address = addressOf(job);
  return (
    <div className="flex flex-col gap-3">
      <JobHead job={job} />
      <section className="card flex flex-col gap-4 p-4">
        <Contact
          icon={<UserRound size={20} aria-hidden />}
          title={name || '–'}
          note={phoneText(phone)}
          action={<CallButton round phone={phone} name={name} />}
        />
        {address && (
          <Contact
            icon={<MapPin size={20} aria-hidden />}
            title={address}
            action={
              <button
                type="button"
                aria-label={t('directions')}
                onClick={() => openWay(job)}
                className="bg-accent/12 text-accent grid size-11 shrink-0 place-items-center rounded-full"
              >
                <Navigation size={20} aria-hidden />
              </button>
            }
          />
        )}
      </section>
      {pinnedInstructions.length > 0 && (
        <section className="rounded-xl bg-[#fef3c7] p-4 text-[#78350f]">
          <h2 className="mb-1 flex items-center gap-2 font-bold">
            <Pin size={18} aria-hidden className="shrink-0 text-[#b45309]" />
            {t('crm_pinned_instructions')}
          </h2>
          <ul className="list-disc ps-5">
            {pinnedInstructions.map(({ body }, index) => (
              // oxlint-disable-next-line react/no-array-index-key
              <li key={index} className="wrap-anywhere whitespace-pre-line">
                {body}
              </li>
            ))}
          </ul>
        </section>
      )}
      {customerNote && (
        <p className="card p-4 wrap-anywhere whitespace-pre-line">
          <span className="text-hint">{t('crm_customer_note')}:</span> {customerNote}
        </p>
      )}
      {items.length > 0 && (
        <section className="card flex flex-col gap-3 p-4">
          <h2 className="text-large font-bold">{t('crm_items')}</h2>
          <CrmBill {...job} subtotal={undefined} />
        </section>
      )}
    </div>
  );
});

interface ContactProps {
  icon: ReactNode;
  title: string;
  note?: string;
  action: ReactNode;
}

/**
 * The text takes the width that icon and action leave, and may break inside a long word, so that
 * an address without spaces doesn't push the action out of the card.
 */
const Contact = ({ icon, title, note, action }: ContactProps) => (
  <div className="flex items-center gap-3">
    <span className="bg-soft text-accent grid size-10 shrink-0 place-items-center rounded-full">{icon}</span>
    <div className="min-w-0 flex-1">
      <p className="font-medium wrap-anywhere">{title}</p>
      {note && <p className="text-hint text-small">{note}</p>}
    </div>
    {action}
  </div>
);

/** Background colours that are dark enough for white text. */
const colors: Record<string, string> = { on_the_way: '#7c3aed', ongoing: '#2563eb', completed: '#15803d' };

/**
 * Has a button for each step that is left, in the order of nextSteps: a job that is "on_the_way"
 * gets "ongoing" and "completed". The screen uses this only if there is at least one step, so the
 * footer is never an empty row. Each step needs an entry in the colours above, since the label is
 * white.
 */
const Steps = observer(function Steps({ open, job }: { open: OpenCrmJob; job: CrmJob }) {
  // Asks first, since a step can skip others and nextSteps offers none that lead back. The new
  // status is named in the question and on the button.
  const take = (status: string) =>
    confirm({
      title: t('crm_change_status_to', { status: crmStatusLabel(status) }),
      yes: crmStatusLabel(status),
      // The result has to be passed on: false means that a retry makes sense, true that the step
      // is done or that a retry can't help.
      run: () => open.setStatus(status),
    });
  return (
    <div className="flex gap-2.5">
      {nextSteps(job).map((status) => (
        <button
          key={status}
          type="button"
          style={{ background: colors[status] }}
          onClick={() => void take(status)}
          className="button flex-1 !px-2 text-white"
        >
          {crmStatusLabel(status)}
        </button>
      ))}
    </div>
  );
});
