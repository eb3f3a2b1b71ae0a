/*
 * Renders the top card of a customer's page: name, status chips, contact lines, tags and three
 * figures about work and money. It reads everything from the one customer object passed in and
 * loads nothing itself. Contact and Figure, the helpers at the end, each draw one contact line or
 * one number. Optional parts disappear when their data is missing, while the figures stay, with
 * job counts and the due amount falling back to zero.
 */
import { type LucideIcon, Mail, MapPin, Phone } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { showCrmDay } from '#/shared/crm/crm-clock';
import type { CrmCustomer } from '#/shared/crm/crm-models';
import { CrmStatus } from '#/shared/crm/crm-status';
import { PriceConverter } from '#/shared/money/price-converter';
import { phoneText } from '#/shared/phone/phone-text';
import { Chip } from '#/ui/chip';
import { digits, t, serverWord } from '#/ui/texts';
import { WholeLine } from '#/ui/whole-line';

import { CustomerInitial } from './customer-initial';
import { TagBadges } from './tag-badges';
import { openTagSheet } from './tag-sheet';

/** The customer's name, contact data and tags, and what they have spent so far. */
export const CustomerHead = observer(function CustomerHead({ customer }: { customer: CrmCustomer }) {
  // A customer in stage 'lead' gets a first chip with leadStatus, or 'new' if that is empty. In
  // any other stage the chip shows the stage itself.
  const {
    name,
    customerType,
    companyName,
    stage,
    leadStatus,
    source = 'manual',
    linkedUser,
    tags,
    stats,
  } = customer;
  // Dropping empty parts before joining means a missing company name leaves just the word for the
  // type, without a trailing dot.
  const company = [t('crm_type_corporate'), companyName].filter(Boolean).join(' • ');
  // With address "Lake Road" and no area this gives "Lake Road", without a comma. With neither it
  // is empty, and Contact then draws no line.
  const place = [customer.address, customer.area].filter(Boolean).join(', ');
  const due = stats?.totalDue ?? 0;
  return (
    <section className="card flex flex-col gap-3.5 p-4">
      <div className="flex items-center gap-3.5">
        <CustomerInitial name={name} />
        <div className="min-w-0">
          <h2 className="text-large leading-snug font-bold wrap-anywhere">{name}</h2>
          {customerType === 'corporate' && <p className="text-hint text-small wrap-anywhere">{company}</p>}
        </div>
      </div>
      <div className="flex flex-wrap gap-1.5">
        <CrmStatus status={stage === 'lead' ? leadStatus || 'new' : stage} />
        <Chip>{serverWord('crm_source', source)}</Chip>
        {linkedUser && <Chip tone="info">{t('crm_linked_account')}</Chip>}
      </div>
      <ul className="border-line flex flex-col gap-2 border-t pt-3.5 empty:hidden">
        <Contact icon={Phone} text={phoneText(customer.phone ?? '')} />
        <Contact icon={Mail} text={customer.email} />
        <Contact icon={MapPin} text={place} />
      </ul>
      {tags && tags.length > 0 && (
        <button
          type="button"
          onClick={() => openTagSheet(customer)}
          className="-mx-2 -my-1 min-h-11 rounded-lg px-2 text-start"
        >
          <span className="sr-only">{t('crm_edit_tags')}: </span>
          <TagBadges tags={tags} />
        </button>
      )}
      <dl className="border-line grid grid-cols-3 gap-2 border-t pt-3.5 text-center">
        <Figure label={t('crm_jobs_done')}>
          {digits(`${stats?.completedJobs ?? 0}/${stats?.totalJobs ?? 0}`)}
        </Figure>
        <Figure label={t('crm_total_spent')}>{PriceConverter.inShort(stats?.totalSpent)}</Figure>
        <Figure label={t('crm_due')} isDanger={due > 0}>
          {PriceConverter.exactly(due)}
        </Figure>
      </dl>
      {stats?.lastServiceAt && (
        <p className="text-hint text-small text-center">
          {t('crm_last_service')}: <span lang="en">{showCrmDay(stats.lastServiceAt)}</span>
        </p>
      )}
    </section>
  );
});

/**
 * For a missing or empty text the component returns that value itself, which React draws as
 * nothing. If this happens for all three contacts, the list has no children and its empty:hidden
 * class hides its border and padding as well.
 */
const Contact = ({ icon: Icon, text }: { icon: LucideIcon; text: string | undefined }) =>
  text && (
    <li className="flex items-start gap-3">
      <Icon size={19} strokeWidth={1.7} aria-hidden className="text-accent mt-0.5 shrink-0" />
      <span className="min-w-0 wrap-anywhere">{text}</span>
    </li>
  );

interface FigureProps {
  label: string;
  isDanger?: boolean;
  children: string;
}

/**
 * The label comes first in the markup, as a description list needs it, and the reversed column
 * shows the number above it. Because of justify-end the numbers line up at the top even if one
 * label wraps.
 */
const Figure = ({ label, isDanger = false, children }: FigureProps) => (
  <div className="@container flex min-w-0 flex-col-reverse justify-end">
    <dt className="text-hint text-small leading-snug">{label}</dt>
    <dd className={`text-large font-bold ${isDanger ? 'text-danger' : ''}`}>
      <WholeLine>{children}</WholeLine>
    </dd>
  </div>
);
