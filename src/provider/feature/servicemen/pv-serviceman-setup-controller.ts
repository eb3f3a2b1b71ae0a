import { observableRef } from 'mobx';

import { PvDashboardController } from '#/provider/feature/dashboard/pv-dashboard-controller';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask, askForOne, Refusal } from '#/shared/api/ask';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { news } from '#/shared/news/news';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

import { newServiceman } from './new-serviceman';
import { PvServicemanRepo } from './pv-serviceman-repo';
import { ServicemanForm, type Step } from './serviceman-form';
import { openServicemanLimit } from './serviceman-limit';
import { readServiceman, ServicemanModel } from './serviceman-model';

const readPage = pageOf(ServicemanModel).read;

const taken: Readonly<Record<string, { text: TextKey; step: Step } | undefined>> = {
  email: { text: 'the_account_email_has_already_been_taken', step: 'account' },
  phone: { text: 'the_account_phone_has_already_been_taken', step: 'general' },
};

/** Knows who works for the provider. */
export class PvServicemanSetupController {
  readonly servicemanList = new PagedList<ServicemanModel>();
  /** Somebody new, as far as he is written down: a look elsewhere loses nothing. */
  @observableRef accessor newForm = new ServicemanForm();
  private newEntry = newServiceman();
  private readonly repo = find(PvServicemanRepo);
  private readonly stopHearing = news.on('team', () => {
    if (this.servicemanList.items) void this.servicemanList.refresh();
  });

  getAllServicemanList() {
    return this.servicemanList.from((page) => ask(this.repo.getAllServicemanData(page, 'all'), readPage));
  }

  /** Null when there is no such serviceman, or not any more. */
  getServiceman(id: string) {
    return askForOne(this.repo.getServicemanDetails(id), readServiceman);
  }

  /** Says whether the server took it. A password is only sent where it is new. */
  async save(form: ServicemanForm, { withPassword }: { withPassword: boolean }) {
    const sent = form.sent({ withPassword });
    const id = form.serviceman?.id;
    const answer = await (id
      ? this.repo.editServicemanInfo(id, sent.fields, sent.files)
      : this.newEntry.send(sent));
    // A lost answer may have been a yes.
    news.tell('team', {});
    if (!succeeded(answer)) {
      form.refusedStep = taken[answer.errors[0]?.code ?? '']?.step;
      refuse(answer, id === undefined);
      return false;
    }
    if (!id) {
      this.newForm = new ServicemanForm();
      this.newEntry = newServiceman();
    }
    const changed = withPassword ? 'serviceman_password_updated' : 'serviceman_info_updated';
    showMessage(t(id ? changed : 'serviceman_added_successfully'), { type: 'success' });
    return true;
  }

  async deleteServiceman(id: string) {
    const answer = await this.repo.deleteServiceman(id);
    const isDone = succeeded(answer, 'default_delete_200');
    if (isDone) {
      void this.servicemanList.remove(id);
      find(PvDashboardController).removeServiceman(id);
      showMessage(t('serviceman_delete'), { type: 'success' });
    } else ApiChecker.checkApi(answer);
    news.tell('team', {});
    return isDone;
  }

  /** Lets somebody work, or no longer. */
  async changeServicemanStatus(id: string, isActive: boolean) {
    // The server only turns it over. Another device has perhaps done so already, or a try whose answer got lost.
    const known = await this.getServiceman(id);
    if (known instanceof Refusal) return known.tell();
    if (known && known.user.isActive !== isActive) {
      const answer = await this.repo.changeServicemanStatus(id);
      if (succeeded(answer, 'default_200'))
        showMessage(t('serviceman_status_updated_successfully'), { type: 'success' });
      else ApiChecker.checkApi(answer);
    }
    news.tell('team', {});
  }

  dispose() {
    this.stopHearing();
  }
}

function refuse(answer: Answer, isNew: boolean) {
  const [error] = answer.errors;
  const text = taken[error?.code ?? '']?.text;
  if (isNew && answer.statusCode === 403) void openServicemanLimit(error?.message ?? answer.message);
  else if (answer.statusCode === 400 && error) showMessage(isNew || !text ? error.message : t(text));
  else ApiChecker.checkApi(answer);
}
