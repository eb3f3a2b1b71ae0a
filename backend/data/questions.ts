import type { AdditionalField } from '../configuration.ts';
import type { AdditionalValue } from '../state.ts';
import { say } from '../words.ts';

/** Extra questions in the registration form for customers. */
export const questionsToCustomers = (): AdditionalField[] => [
  {
    id: '1',
    title: say('বাসার ধরন', 'Kind of home'),
    placeholder: null,
    is_required: true,
    quantity: 1,
    type: 'radio',
    file_format: [],
    options: [say('ফ্ল্যাট', 'Flat'), say('আলাদা বাড়ি', 'House')],
  },
  {
    id: '2',
    title: say('এনআইডির কপি', 'Identity card'),
    placeholder: null,
    is_required: false,
    quantity: 2,
    type: 'file',
    file_format: ['image', 'pdf'],
    options: [],
  },
];

/** Answers that the sample customers have given. */
export const givenAnswers = (): AdditionalValue[] =>
  questionsToCustomers().map((question) => ({
    ...question,
    is_required: question.is_required ? 1 : 0,
    value: question.options.slice(0, 1),
  }));
