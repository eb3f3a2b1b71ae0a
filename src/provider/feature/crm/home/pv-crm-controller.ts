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

/** How the business does in a period, and what the provider's CRM account allows. */
export class PvCrmController {
  @observable accessor period: Period = 'month';
  /** With the period that its figures are of. */
  readonly dashboard = new Load<CrmDashboard & { readonly period: Period }>();
  readonly account = new Load<CrmAccount>();
  private readonly repo = find(PvCrmRepo);

  /** A silent refresh that fails leaves everything as it is. */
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
    // The figures of one period must not stand below another's name.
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
    // Nobody applies twice, also when the next answer gets lost.
    return whenDone(sent, () => this.account.set({ ...this.account.value, corporateStatus: 'pending' }));
  }

  private askForAccount() {
    return ask(this.repo.getAccount(), CrmAccount.read);
  }
}
