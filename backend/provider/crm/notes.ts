/*
 * Serves the notes, follow-ups and tags that a provider attaches to customers. Each kind has a
 * form function that checks the request and returns just the editable fields, which post adds to a
 * new row and put copies over the old one. The forms leave out id, customer_id and done_at, so an
 * edit can't change them. The link to tags runs the other way from that to notes: a customer holds
 * the ids of its tags.
 */
import { ok, refuse } from '../../answer.ts';
import type { Ask } from '../../ask.ts';
import { dayOf, instant, wall } from '../../clock.ts';
import { followUpView } from '../../records/crm.ts';
import { listOf, textOf } from '../../request.ts';
import { Paths } from '../../service.ts';
import { choice, fresh, mine, optional, own } from './own-rows.ts';

export const crmNotes = new Paths('/api/v1/provider/crm');
const { get, post, put, delete: remove } = crmNotes;

get('/customers/:id/notes', (ask) => {
  const { id } = own(ask, ask.state.crmCustomers);
  return ok(
    ask.state.crmNotes
      .all((note) => note.customer_id === id)
      .toReversed()
      .map(({ id: note, body, type, is_pinned, created_at }) => ({
        id: note,
        body,
        type,
        is_pinned,
        created_at,
      })),
  );
});

/**
 * An edit goes through this form too, so it replaces the type and the pin along with the text.
 */
const noteForm = (ask: Ask) => ({
  body: ask.needed('body'),
  type: choice(['note', 'instruction', 'call', 'follow_up'] as const, ask.text('type'), 'note'),
  is_pinned: ask.flag('is_pinned') === 1,
});

post('/customers/:id/notes', (ask) => {
  const { id } = own(ask, ask.state.crmCustomers);
  ask.state.crmNotes.add({ ...fresh(ask), customer_id: id, ...noteForm(ask) });
  return ok(null, 'default_store_200');
});
put('/notes/:id', (ask) => {
  Object.assign(own(ask, ask.state.crmNotes), noteForm(ask));
  return ok(null, 'default_update_200');
});
remove('/notes/:id', (ask) => {
  ask.state.crmNotes.delete(own(ask, ask.state.crmNotes).id);
  return ok(null, 'default_delete_200');
});

function followUpForm(ask: Ask) {
  const due_at = ask.needed('due_at');
  // The list below compares due_at as text, so a time that can't be read is refused here.
  if (Number.isNaN(instant(due_at))) refuse(400, undefined, 'due_at');
  return {
    due_at,
    channel: choice(['call', 'visit', 'message', 'other'] as const, ask.text('channel'), 'call'),
    note: optional(ask, 'note'),
  };
}

post('/customers/:id/follow-ups', (ask) => {
  const { id } = own(ask, ask.state.crmCustomers);
  ask.state.followUps.add({ ...fresh(ask), customer_id: id, done_at: null, ...followUpForm(ask) });
  return ok(null, 'default_store_200');
});
put('/follow-ups/:id', (ask) => {
  Object.assign(own(ask, ask.state.followUps), followUpForm(ask));
  return ok(null, 'default_update_200');
});
remove('/follow-ups/:id', (ask) => {
  ask.state.followUps.delete(own(ask, ask.state.followUps).id);
  return ok(null, 'default_delete_200');
});
post('/follow-ups/:id/done', (ask) => {
  // Marking a follow-up as done again replaces the earlier time.
  own(ask, ask.state.followUps).done_at = wall(ask.now);
  return ok(null, 'default_update_200');
});

get('/follow-ups', (ask) => {
  const today = dayOf(ask.now);
  const customer = ask.query('customer_id');
  // Days are compared as text, year first. If today is the 10th, a row due at 23:00 on the 9th is
  // overdue and one due at 00:00 on the 11th is upcoming.
  const filters: Record<string, (due: string) => boolean> = {
    today: (due) => due.startsWith(today),
    overdue: (due) => due.slice(0, 10) < today,
    upcoming: (due) => due.slice(0, 10) > today,
  };
  const filter = ask.query('filter');
  const rows = mine(ask, ask.state.followUps).filter((row) => {
    if (customer !== '' && row.customer_id !== customer) return false;
    if (filter === 'done') return row.done_at !== null;
    // No filter shows done and open rows alike. The three named ones show open rows only, and an
    // unknown one lets every open row through.
    return filter === '' || (row.done_at === null && (filters[filter]?.(row.due_at) ?? true));
  });
  return ok(
    rows
      .toSorted((one, other) => one.due_at.localeCompare(other.due_at))
      .map((row) => followUpView(ask.state, row)),
  );
});

get('/tags', (ask) =>
  ok(
    mine(ask, ask.state.crmTags).map(({ id, name, color, is_default }) => ({ id, name, color, is_default })),
  ),
);

function tagForm(ask: Ask) {
  const color = ask.needed('color');
  // Wants exactly six hex digits after the sign: '#1A2b3C' passes, '#fff' doesn't.
  if (!/^#[0-9a-f]{6}$/i.test(color)) refuse(400, undefined, 'color');
  return { name: ask.needed('name'), color };
}

post('/tags', (ask) => {
  ask.state.crmTags.add({ ...fresh(ask), is_default: false, ...tagForm(ask) });
  return ok(null, 'default_store_200');
});
put('/tags/:id', (ask) => {
  Object.assign(own(ask, ask.state.crmTags), tagForm(ask));
  return ok(null, 'default_update_200');
});
remove('/tags/:id', (ask) => {
  const tag = own(ask, ask.state.crmTags);
  // Takes the tag off the provider's customers, who would otherwise keep an id that leads nowhere.
  for (const customer of mine(ask, ask.state.crmCustomers))
    customer.tag_ids = customer.tag_ids.filter((id) => id !== tag.id);
  ask.state.crmTags.delete(tag.id);
  return ok(null, 'default_delete_200');
});
post('/customers/:id/tags', (ask) => {
  // Replaces the whole list, so the request must also name the tags to keep.
  own(ask, ask.state.crmCustomers).tag_ids = listOf(ask.body.tag_ids).map(textOf);
  return ok(null, 'default_update_200');
});
