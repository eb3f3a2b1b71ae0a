import { observable, observableRef } from 'mobx';

import { ScheduleController } from '#/customer/feature/schedule/schedule-controller';
import type { Writable } from '#/shared/form/draft';
import { many, one, record, text } from '#/shared/records/record';
import { Service } from '#/shared/service/service-model';

import type { NewPost } from './create-post-controller';

const Kept = record({ service: one(Service), description: text, instructions: many(text) });

/** What a customer needs, while it is written. */
export class PostForm implements Writable {
  @observableRef accessor service: Service | undefined;
  @observable accessor description = '';
  @observableRef accessor instructions: readonly string[] = [];
  readonly schedule = new ScheduleController();
  entry: NewPost | undefined;
  /** What was sent before has arrived, and said something else. */
  isSecond = false;

  get written() {
    const { service, description, instructions, schedule } = this;
    return {
      service: service && Service.toJson(service),
      description,
      instructions,
      schedule: schedule.toJson(),
    };
  }

  restore(changes: Readonly<Record<string, unknown>>) {
    const { service, description, instructions } = Kept.fromJson(changes);
    this.service = service ?? this.service;
    this.description = description ?? this.description;
    this.instructions = instructions ?? this.instructions;
    if (changes.schedule) this.schedule.restore(changes.schedule);
  }
}
