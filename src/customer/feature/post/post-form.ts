import { observable, observableRef } from 'mobx';

import { SomebodyElse, Visit } from '#/customer/feature/checkout/visit';
import { ScheduleController } from '#/customer/feature/schedule/schedule-controller';
import type { Writable } from '#/shared/form/draft';
import { as, many, one, record, text } from '#/shared/records/record';
import { Service } from '#/shared/service/service-model';

import type { NewPost } from './create-post-controller';

const Kept = record({
  service: one(Service),
  description: text,
  instructions: many(text),
  somebodyElse: as('somebodyElse', one(SomebodyElse)),
});

/** What a customer needs, while it is written. */
export class PostForm implements Writable {
  @observableRef accessor service: Service | undefined;
  @observable accessor description = '';
  @observableRef accessor instructions: readonly string[] = [];
  readonly schedule = new ScheduleController();
  readonly visit = new Visit();
  entry: NewPost | undefined;
  /** What was sent before has arrived, and said something else. */
  isSecond = false;

  get written() {
    const { service, description, instructions, schedule, visit } = this;
    return {
      service: service && Service.toJson(service),
      description,
      instructions,
      schedule: schedule.toJson(),
      somebodyElse: visit.somebodyElse && SomebodyElse.toJson(visit.somebodyElse),
    };
  }

  restore(changes: Readonly<Record<string, unknown>>) {
    const { service, description, instructions, somebodyElse } = Kept.fromJson(changes);
    this.service = service ?? this.service;
    this.description = description ?? this.description;
    this.instructions = instructions ?? this.instructions;
    this.visit.somebodyElse = somebodyElse ?? this.visit.somebodyElse;
    if (changes.schedule) this.schedule.restore(changes.schedule);
  }
}
