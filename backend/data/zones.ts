/*
 * Defines the sample zones, each with an id, a name in two languages and an outline built from a
 * flat list of coordinates.
 */
import type { Place } from '../state.ts';
import { say, type Text } from '../words.ts';
import { sampleId } from './ids.ts';

/**
 * Even indexes start a point and odd ones add nothing, so `outline(23.8, 90.3, 23.9, 90.4)` gives
 * two points. A missing last longitude becomes 0 instead of failing.
 */
const outline = (...numbers: number[]): Place[] =>
  numbers.flatMap((latitude, index) => (index % 2 ? [] : [{ latitude, longitude: numbers[index + 1] ?? 0 }]));

/**
 * The two Dhaka zones share seven border points, listed in opposite directions. Move such a point
 * in both, or the zones will overlap or leave a gap.
 */
export const zones: { id: string; name: Text; outline: Place[] }[] = [
  {
    id: sampleId('zone', 'dhaka-north'),
    name: say('ঢাকা উত্তর', 'Dhaka North'),
    // prettier-ignore
    outline: outline(
      23.8995, 90.3905, 23.8905, 90.42, 23.88, 90.452, 23.856, 90.465, 23.829, 90.468, 23.799, 90.475,
      23.772, 90.472, 23.754, 90.456, 23.748, 90.42, 23.747, 90.401, 23.752, 90.383, 23.756, 90.369,
      23.747, 90.356, 23.748, 90.343, 23.768, 90.339, 23.785, 90.336, 23.806, 90.339, 23.83, 90.342,
      23.855, 90.347, 23.88, 90.356, 23.893, 90.372,
    ),
  },
  {
    id: sampleId('zone', 'dhaka-south'),
    name: say('ঢাকা দক্ষিণ', 'Dhaka South'),
    // prettier-ignore
    outline: outline(
      23.748, 90.343, 23.747, 90.356, 23.756, 90.369, 23.752, 90.383, 23.747, 90.401, 23.748, 90.42,
      23.754, 90.456, 23.742, 90.49, 23.718, 90.499, 23.698, 90.487, 23.689, 90.456, 23.683, 90.43,
      23.696, 90.415, 23.706, 90.4, 23.711, 90.383, 23.72, 90.362, 23.733, 90.35,
    ),
  },
  {
    id: sampleId('zone', 'chattogram'),
    name: say('চট্টগ্রাম', 'Chattogram'),
    // prettier-ignore
    outline: outline(
      22.418, 91.803, 22.402, 91.833, 22.385, 91.86, 22.361, 91.879, 22.337, 91.876, 22.32, 91.856,
      22.314, 91.841, 22.296, 91.829, 22.27, 91.82, 22.233, 91.809, 22.235, 91.79, 22.265, 91.774,
      22.3, 91.765, 22.335, 91.756, 22.37, 91.756, 22.4, 91.768,
    ),
  },
];
