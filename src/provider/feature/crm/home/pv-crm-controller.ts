import { observable, observableRef } from 'mobx';

import { onResumed } from '#/platform/life-cycle';
import { ask, Refusal } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { changeCrm } from '#/shared/crm/crm-answer';
import { CrmAccount, CrmDashboard } from '#/shared/crm/crm-models';
import { FileValidationHelper } from '#/shared/files/file-validation';
import { news } from '#/shared/news/news';
import { DebounceHelper } from '#/shared/time/debounce';
import { find } from '#/ui/registry';

import { PvCrmRepo } from '../pv-crm-repo';

export const periods = ['today', 'week', 'month', 'year'] as const;
export type Period = (typeof periods)[number];

/** How the business does in a period, and what the provider's CRM account allows. */
export class PvCrmController {
  @observable accessor period: Period = 'month';
  /** With the period that its figures are of. */
  readonly dashboard = new Load<CrmDashboard & { readonly period: Period }>();
  readonly account = new Load<CrmAccount>();
  /** Chosen for the application, and kept until that has arrived. */
  @observableRef accessor tradeLicenseFile: File | undefined;
  private readonly repo = find(PvCrmRepo);
  private readonly pause = new DebounceHelper(300);
  private readonly hearing = [
    news.on('crm', () => this.freshen()),
    news.on('booking', () => this.freshen()),
    // In the morning it would still count yesterday's follow-ups.
    onResumed(() => this.freshen()),
  ];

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
      return answer instanceof Refusal ? (known ?? answer) : answer;
    });
    // The figures of one period must not stand below another's name.
    if (dashboard.failed && dashboard.value) this.period = dashboard.value.period;
  }

  get followUpsDueToday() {
    return this.dashboard.value?.followUpsDueToday ?? 0;
  }

  getAccount() {
    return this.account.from(() => ask(this.repo.getAccount(), CrmAccount.read));
  }

  async pickTradeLicense() {
    this.tradeLicenseFile = (await FileValidationHelper.validateAndPickImage()) ?? this.tradeLicenseFile;
  }

  async applyCorporate(fields: Readonly<Record<string, string>>) {
    const answer = await changeCrm(
      this.repo.applyCorporate(fields, this.tradeLicenseFile),
      'crm_corporate_applied',
    );
    if (!answer) return;
    this.tradeLicenseFile = undefined;
    // Nobody applies twice, also when the next answer gets lost.
    this.account.set({ ...this.account.value, corporateStatus: 'pending' });
    await this.getAccount();
  }

  dispose() {
    this.pause.cancel();
    for (const stop of this.hearing) stop();
  }

  private freshen() {
    this.pause.run(() => void this.getDashboard({ silent: true }));
  }
}
