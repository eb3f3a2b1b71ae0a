/*
 * Turns each action of the CRM into one HTTP request and returns the API client's promise as it
 * is, so reading the answer and handling failures is up to the callers. Lists send their filters
 * and page through `urlWithQuery`, while single records are addressed by an id put into a `path`
 * template. For most kinds of records `save` decides between creating and changing. The class
 * holds nothing but the client, so no call depends on an earlier one.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { path, withQuery } from '#/shared/api/path';
import { find } from '#/ui/registry';

/**
 * A request body with the server's own key names, such as `customer_id`. The repo doesn't rename
 * or check anything in it.
 */
type Body = Readonly<Record<string, unknown>>;
/**
 * Values may be undefined, so that methods can pass on optional filters without testing them
 * first.
 */
type Sent = Readonly<Record<string, string | number | undefined>>;

/**
 * Joined to the rest with `+`, outside the `path` templates, so that only ids are filled in there.
 */
const crm = '/api/v1/provider/crm';

/** Returns the URL of a request. Empty parameters are left out. */
const urlWithQuery = (road: string, query: Sent) =>
  withQuery(
    crm + road,
    Object.fromEntries(Object.entries(query).filter(([, value]) => value !== undefined && value !== '')),
  );

export interface PageQuery {
  search?: string;
  status?: string | undefined;
  /** Page number, beginning with 1. */
  page: number;
}

/** Sends the requests of the CRM, where providers manage their own customers. */
export class PvCrmRepo {
  private readonly apiClient = find(PvApiClient);

  getDashboard(period: string) {
    return this.apiClient.getData(urlWithQuery('/dashboard', { period }));
  }

  /**
   * Offers belong to the chat, so this path and the next are written out in full instead of
   * starting with `crm`.
   */
  sendOffer(body: Body) {
    return this.apiClient.postData('/api/v1/provider/chat/offer', body);
  }

  withdrawOffer(id: string) {
    return this.apiClient.postData(path`/api/v1/provider/chat/offer/${id}/withdraw`, {});
  }

  /**
   * The page number itself goes out as `offset`, not a count of rows. For example, { search: '',
   * tagId: '7', page: 2 } sends tag_id=7, limit=25 and offset=2; the empty search and the missing
   * sort are dropped.
   */
  getCustomers(query: {
    search?: string;
    tagId?: string | undefined;
    sort?: string;
    page: number;
    limit?: number;
  }) {
    const { search, tagId, sort, page, limit = 25 } = query;
    return this.apiClient.getData(
      urlWithQuery('/customers', { search, tag_id: tagId, sort, limit, offset: page }),
    );
  }

  getCustomer(id: string) {
    return this.apiClient.getData(crm + path`/customers/${id}`);
  }

  /**
   * Changes the customer with this id, or creates one if `id` is missing. All `save…` functions work like
   * this.
   */
  saveCustomer(id: string | undefined, body: Body) {
    return this.save('/customers', id, body);
  }

  deleteCustomer(id: string) {
    return this.apiClient.deleteData(crm + path`/customers/${id}`);
  }

  getHistory(id: string) {
    return this.apiClient.getData(crm + path`/customers/${id}/history`);
  }

  getNotes(id: string) {
    return this.apiClient.getData(crm + path`/customers/${id}/notes`);
  }

  /**
   * Doesn't use `save`, because the two paths differ: a new note is created under its customer,
   * but an existing one is found by its own id alone. `customerId` therefore has no effect when
   * `id` is given.
   */
  saveNote(customerId: string, id: string | undefined, body: Body) {
    return id
      ? this.apiClient.putData(crm + path`/notes/${id}`, body)
      : this.apiClient.postData(crm + path`/customers/${customerId}/notes`, body);
  }

  deleteNote(id: string) {
    return this.apiClient.deleteData(crm + path`/notes/${id}`);
  }

  /**
   * Both filters are optional, and there is no page to ask for.
   */
  getFollowUps(query: { filter?: string; customerId?: string }) {
    return this.apiClient.getData(
      urlWithQuery('/follow-ups', { filter: query.filter, customer_id: query.customerId }),
    );
  }

  /**
   * Follows the same rule as `saveNote`: the customer matters only for a new follow-up.
   */
  saveFollowUp(customerId: string, id: string | undefined, body: Body) {
    return id
      ? this.apiClient.putData(crm + path`/follow-ups/${id}`, body)
      : this.apiClient.postData(crm + path`/customers/${customerId}/follow-ups`, body);
  }

  deleteFollowUp(id: string) {
    return this.apiClient.deleteData(crm + path`/follow-ups/${id}`);
  }

  markFollowUpDone(id: string) {
    return this.apiClient.postData(crm + path`/follow-ups/${id}/done`, {});
  }

  /**
   * Expects the complete list. The tag sheet sends every chosen id and then compares the
   * customer's tags with that list, so sending only the added ones would break its check.
   */
  setCustomerTags(id: string, tagIds: readonly string[]) {
    return this.apiClient.postData(crm + path`/customers/${id}/tags`, { tag_ids: tagIds });
  }

  sendCustomerMessage(customerId: string, body: Body) {
    return this.apiClient.postData(crm + path`/customers/${customerId}/message`, body);
  }

  importMarketplace() {
    return this.apiClient.postData(`${crm}/customers/import-marketplace`, {});
  }

  /**
   * The page size is fixed at 25, and `offset` carries the page number as in `getCustomers`.
   */
  getLeads(query: { leadStatus?: string | undefined; page: number }) {
    return this.apiClient.getData(
      urlWithQuery('/leads', { lead_status: query.leadStatus, offset: query.page, limit: 25 }),
    );
  }

  setLeadStatus(id: string, leadStatus: string) {
    return this.apiClient.postData(crm + path`/leads/${id}/status`, { lead_status: leadStatus });
  }

  getTags() {
    return this.apiClient.getData(`${crm}/tags`);
  }

  saveTag(id: string | undefined, body: Body) {
    return this.save('/tags', id, body);
  }

  deleteTag(id: string) {
    return this.apiClient.deleteData(crm + path`/tags/${id}`);
  }

  getTemplates() {
    return this.apiClient.getData(`${crm}/message-templates`);
  }

  getServices() {
    return this.apiClient.getData(`${crm}/services?all=1`);
  }

  saveService(id: string | undefined, body: Body) {
    return this.save('/services', id, body);
  }

  deleteService(id: string) {
    return this.apiClient.deleteData(crm + path`/services/${id}`);
  }

  getPackages() {
    return this.apiClient.getData(`${crm}/packages?all=1`);
  }

  savePackage(id: string | undefined, body: Body) {
    return this.save('/packages', id, body);
  }

  deletePackage(id: string) {
    return this.apiClient.deleteData(crm + path`/packages/${id}`);
  }

  /**
   * Also serves `PvCrmJobController`, which searches page 1 for a job's title to find out whether
   * a save without an answer has arrived after all.
   */
  getJobs({ status, search, page }: PageQuery) {
    return this.apiClient.getData(urlWithQuery('/jobs', { status, search, offset: page, limit: 25 }));
  }

  /**
   * Loads the CRM jobs and the bookings from the first to the last day, including both. Days are written as
   * "yyyy-MM-dd".
   */
  getCalendar(from: string, to: string) {
    return this.apiClient.getData(urlWithQuery('/jobs/calendar', { from, to }));
  }

  getJob(id: string) {
    return this.apiClient.getData(crm + path`/jobs/${id}`);
  }

  saveJob(id: string | undefined, body: Body) {
    return this.save('/jobs', id, body);
  }

  deleteJob(id: string) {
    return this.apiClient.deleteData(crm + path`/jobs/${id}`);
  }

  /**
   * The answer matters to `OpenJob`: after "completed" it looks there for an invoice to tell the
   * user about. The note is sent as null, since callers can't pass one.
   */
  setJobStatus(id: string, status: string) {
    return this.apiClient.postData(crm + path`/jobs/${id}/status`, { status, note: null });
  }

  /** Gives the job to a serviceman. With `null`, the job has no serviceman any more. */
  assignJob(id: string, servicemanId: string | null) {
    return this.apiClient.postData(crm + path`/jobs/${id}/assign`, { serviceman_id: servicemanId });
  }

  /** Creates the invoice of a job, or returns the one that exists. */
  invoiceFromJob(id: string) {
    return this.apiClient.postData(crm + path`/jobs/${id}/invoice`, {});
  }

  getInvoices({ status, search, page }: PageQuery) {
    return this.apiClient.getData(urlWithQuery('/invoices', { status, search, offset: page, limit: 25 }));
  }

  getInvoice(id: string) {
    return this.apiClient.getData(crm + path`/invoices/${id}`);
  }

  saveInvoice(id: string | undefined, body: Body) {
    return this.save('/invoices', id, body);
  }

  deleteInvoice(id: string) {
    return this.apiClient.deleteData(crm + path`/invoices/${id}`);
  }

  voidInvoice(id: string) {
    return this.apiClient.postData(crm + path`/invoices/${id}/void`, {});
  }

  sendInvoice(id: string, channel: string) {
    return this.apiClient.postData(crm + path`/invoices/${id}/send`, { channel });
  }

  addPayment(id: string, body: Body) {
    return this.apiClient.postData(crm + path`/invoices/${id}/payments`, body);
  }

  /**
   * Needs the payment's own id, not that of the invoice under which `addPayment` created it.
   */
  deletePayment(id: string) {
    return this.apiClient.deleteData(crm + path`/payments/${id}`);
  }

  getAccount() {
    return this.apiClient.getData(`${crm}/account`);
  }

  /**
   * Sent as multipart because a file can go along with the fields. Without a licence the list of
   * files is empty and only the fields are sent.
   */
  applyCorporate(fields: Readonly<Record<string, string>>, licence: File | undefined) {
    const files = licence ? [{ key: 'trade_license_file', file: licence }] : [];
    return this.apiClient.postMultipartData(`${crm}/corporate/apply`, fields, files);
  }

  /**
   * An undefined or empty id means a new record. With the road '/tags', no id gives a POST to
   * `/tags` below `crm`, and the id '7' gives a PUT to `/tags/7`. The road needs its leading slash
   * and no trailing one, since the parts are simply joined.
   */
  private save(road: string, id: string | undefined, body: Body) {
    return id
      ? this.apiClient.putData(crm + road + path`/${id}`, body)
      : this.apiClient.postData(crm + road, body);
  }
}
