/*
 * Checks how `AdditionalFields` carries answers between the office's questions, the form and the
 * multipart request. The first test fills in answers and reads `sent`, the second goes the other
 * way from stored values to answers, and the last reads the error text for required questions.
 * English texts are loaded first because that error text is a translated sentence.
 */
import { beforeEach, expect, test } from 'vitest';

import { texts } from '#/ui/texts';

import { AdditionalFields } from './additional-fields';
import type { Field } from './field-answer';

beforeEach(() => texts.load('en'));

const dialCode = '+880';
const photo = new File(['x'], 'nid.png');

// Fills in one answer for each way of sending. The phone number loses its leading zero and dash
// and gains the dial code, and the options of a checkbox get one indexed key each.
test('every kind of answer goes out as a form takes it', () => {
  const questions: Field[] = [
    { title: 'job', type: 'text' },
    { title: 'phone', type: 'phone' },
    { title: 'skills', type: 'checkbox', options: ['ac', 'paint', 'wood'] },
    { title: 'news', type: 'checkbox' },
    { title: 'letters', type: 'checkbox' },
    { title: 'home', type: 'radio', options: ['flat', 'house'] },
    { title: 'papers', type: 'file', quantity: 3 },
    { title: 'rooms', type: 'number' },
  ];
  const fields = new AdditionalFields(questions, { dialCode });
  // The gap skips `letters`, which stays unticked. Its `sent` has no fields, so no key for it may
  // appear in the result below.
  const [job, phone, skills, news, , home, papers, rooms] = fields.answers;
  if (!job || !phone || !skills || !news || !home || !papers || !rooms)
    throw new Error('A question is missing');
  job.text = ' teacher ';
  phone.text = '01712-345678';
  skills.chosen = ['ac', 'wood'];
  news.ticked = true;
  home.chosen = ['flat'];
  // A string is the name of a file already on the server and goes out as a field under
  // `existing_additional_data`. A `File` is new and goes out among the files.
  papers.files = ['old.pdf', photo];
  rooms.text = '৩.৫';
  expect(fields.sent).toEqual({
    fields: {
      'additional_data[job]': 'teacher',
      'additional_data[phone]': '+8801712345678',
      'additional_data[skills][0]': 'ac',
      'additional_data[skills][1]': 'wood',
      'additional_data[news]': '1',
      'additional_data[home]': 'flat',
      'existing_additional_data[papers][0]': 'old.pdf',
      'additional_data[rooms]': '3.5',
    },
    files: [{ key: 'additional_data[papers][]', file: photo }],
  });
});

test('stored answers return to the questions they belong to', () => {
  const questions: Field[] = [
    { title: 'phone', type: 'phone' },
    { title: 'news', type: 'checkbox' },
    { title: 'job', type: 'select', options: ['a', 'b'] },
    { title: 'papers', type: 'file' },
  ];
  // Title and type must both match. The stored `job` is a `dropdown` while the question is a
  // `select`, so its `b` is dropped and nothing is chosen. The two `papers` entries are merged,
  // because a file question collects the values of all its entries, whereas other types take the
  // last entry.
  const stored = [
    { title: 'phone', type: 'phone', value: ['+8801712345678'] },
    { title: 'news', type: 'checkbox', value: ['1'] },
    { title: 'job', type: 'dropdown', value: ['b'] },
    { title: 'papers', type: 'file', value: ['a.pdf'] },
    { title: 'papers', type: 'file', value: ['b.pdf'] },
  ];
  const [phone, news, job, papers] = new AdditionalFields(questions, { dialCode, stored }).answers;
  expect([phone?.text, news?.ticked, job?.chosen, papers?.files]).toEqual([
    '1712345678',
    true,
    [],
    ['a.pdf', 'b.pdf'],
  ]);
});

// The last row is required too, but a select without options can't be answered, so it must not
// block the form.
test.each<[string, Field, string | undefined]>([
  ['an empty text', { title: 'tax_id', type: 'text' }, 'Tax Id is required'],
  ['an unticked box', { title: 'consent', type: 'checkbox' }, 'Consent is required'],
  ['no file', { title: 'nid', type: 'file' }, 'Nid is required'],
  ['a choice of nothing', { title: 'area', type: 'select', options: [] }, undefined],
])('%s for a needed answer: %j gives %j', (_, field, problem) => {
  expect(new AdditionalFields([{ ...field, isRequired: true }], { dialCode }).problem).toBe(problem);
});
