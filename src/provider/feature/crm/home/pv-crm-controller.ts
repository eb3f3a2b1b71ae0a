import { observable } from 'mobx';

import { ask, ReadFailure } from '#/shared/api/ask';
import { whenDone, whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { changeCrm } from '#/shared/crm/change-crm';
import { CrmAccount, CrmDashboard } from '#/shared/crm/crm-models';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvCrmRepo } from '../pv-crm-repo';

export const periods = ['today', 'week', 'month', 'year'] as const;
export type Period = (typeof periods)[number];

/** Holds the key figures of the business for a period, and the provider's CRM account. */
export class PvCrmController {
  @observable accessor period: Period = 'month';
  /** Key figures, such as the revenue, and the period that they cover. */
  readonly dashboard = new Load<CrmDashboard & { readonly period: Period }>();
  readonly account = new Load<CrmAccount>();
  private readonly repo = find(PvCrmRepo);

  /** Loads the key figures. If a `silent` load fails, the old figures stay and no error is shown. */
  async getDashboard({ period = this.period, silent = false } = {}) {
    this.period = period;
    const { dashboard } = this;
    await dashboard.from(async () => {
      const answer = await ask(this.repo.getDashboard(period), (content) => {
        const figures = CrmDashboard.read(content);
        return figures && { ...figures, period };
      });
      const known = silent && dashboard.value?.period === period ? dashboard.value : undefined;
      return answer instanceof ReadFailure ? (known ?? answer) : answer;
    });
    // After a failed load, the page still shows the previous period.
    if (dashboard.failed && dashboard.value) this.period = dashboard.value.period;
  }

  get followUpsDueToday() {
    return this.dashboard.value?.followUpsDueToday ?? 0;
  }

  getAccount() {
    return this.account.from(() => this.askForAccount());
  }

  applyCorporate(texts: Readonly<Record<string, string>>, licence: File | undefined) {
    const sent = changeCrm(this.repo.applyCorporate(texts, licence), {
      isDone: () =>
        whether(
          this.askForAccount(),
          (now) => now.corporateStatus === 'pending' && now.tradeLicenseNo === texts.trade_license_no,
        ),
      doneText: t('crm_corporate_applied'),
    });
    // Shows the application for a corporate account as pending at once, so that nobody applies twice if the
    // next load fails.
    return whenDone(sent, () => this.account.set({ ...this.account.value, corporateStatus: 'pending' }));
  }

  private askForAccount() {
    return ask(this.repo.getAccount(), CrmAccount.read);
  }
}
