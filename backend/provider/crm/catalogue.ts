/*
 * Registers list, create, update and delete routes for a provider's CRM services and packages, all
 * kept in the stores on `ask.state`. Create and update share one form builder per kind, so a PUT
 * rewrites every form field instead of patching. Packages hold only service ids, and names are
 * joined in when they are listed.
 */
import { ok } from '../../answer.ts';
import type { Ask } from '../../ask.ts';
import { isFields, listOf, textOf } from '../../request.ts';
import { Paths } from '../../service.ts';
import { fresh, mine, optional, own } from './own-rows.ts';

export const crmCatalogue = new Paths('/api/v1/provider/crm');
const { get, post, put, delete: remove } = crmCatalogue;

const catalogueRow = <Row extends { provider_id: string; created_at: string }>(row: Row) => {
  const { provider_id: _, created_at: __, ...rest } = row;
  return rest;
};
/**
 * Inactive rows are hidden unless the query has exactly `all=1`; `all=true` still hides them.
 */
const shown = <Row extends { is_active: boolean }>(ask: Ask, rows: Row[]) =>
  rows.filter((row) => row.is_active || ask.query('all') === '1');

get('/services', (ask) => ok(shown(ask, mine(ask, ask.state.crmServices)).map(catalogueRow)));

/**
 * Only a literal `false` deactivates, so an update that omits `is_active` turns the row active
 * again.
 */
const serviceForm = (ask: Ask) => ({
  name: ask.needed('name'),
  description: optional(ask, 'description'),
  unit: optional(ask, 'unit'),
  price: ask.number('price'),
  tax_percent: ask.number('tax_percent'),
  is_active: ask.body.is_active !== false,
});

post('/services', (ask) => {
  ask.state.crmServices.add({ ...fresh(ask), ...serviceForm(ask) });
  return ok(null, 'default_store_200');
});
put('/services/:id', (ask) => {
  Object.assign(own(ask, ask.state.crmServices), serviceForm(ask));
  return ok(null, 'default_update_200');
});
remove('/services/:id', (ask) => {
  ask.state.crmServices.delete(own(ask, ask.state.crmServices).id);
  return ok(null, 'default_delete_200');
});

// Names are looked up on each read, so renames show at once and an unresolved id yields an empty
// name.
get('/packages', (ask) =>
  ok(
    shown(ask, mine(ask, ask.state.crmPackages)).map((row) => ({
      ...catalogueRow(row),
      items: row.items.map((item) => ({
        ...item,
        service: { name: ask.state.crmServices.get(item.crm_service_id)?.name ?? '' },
      })),
    })),
  ),
);

/**
 * Non-object items are dropped. Quantity "3" becomes 3, while 0, "abc" or a missing value becomes
 * 1; -2 stays -2.
 */
const packageForm = (ask: Ask) => ({
  name: ask.needed('name'),
  description: optional(ask, 'description'),
  price: ask.number('price'),
  is_active: ask.body.is_active !== false,
  items: listOf(ask.body.items).flatMap((item) =>
    isFields(item)
      ? [{ crm_service_id: textOf(item.crm_service_id), quantity: Number(item.quantity) || 1 }]
      : [],
  ),
});

post('/packages', (ask) => {
  ask.state.crmPackages.add({ ...fresh(ask), ...packageForm(ask) });
  return ok(null, 'default_store_200');
});
put('/packages/:id', (ask) => {
  // Replaces the whole `items` array, so omitted items are not kept.
  Object.assign(own(ask, ask.state.crmPackages), packageForm(ask));
  return ok(null, 'default_update_200');
});
remove('/packages/:id', (ask) => {
  ask.state.crmPackages.delete(own(ask, ask.state.crmPackages).id);
  return ok(null, 'default_delete_200');
});
