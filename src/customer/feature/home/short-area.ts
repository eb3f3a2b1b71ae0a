import type { AddressModel } from '#/shared/address/address-model';
import { translate } from '#/ui/texts';

const countries = new Set(['bangladesh', 'বাংলাদেশ']);

/** Returns an area's name in the customer's language, if there is a text for it. */
const nameOf = (area: string) => {
  const key = `mv_area_${area.toLowerCase().replace(/[^a-z]/g, '_')}`;
  const name = translate(key);
  return name === key ? area : name;
};

/** Returns the address in a form that is short enough for one line, such as "House 12, Dhaka". */
export function shortArea({ address = '', city = '' }: AddressModel = {}) {
  const parts = address
    .split(',')
    .map((part) => part.trim())
    .filter((part) => part && !countries.has(part.toLowerCase()));
  const [first = '', second = ''] = parts;
  if (!first) return '';
  const place = first.replace(/^[\d০-৯/-]+\s+/, '');
  const area = (city.trim() || second).replace(/\s*[\d০-৯]+$/, '').trim();
  if (area.toLowerCase() === place.toLowerCase()) return nameOf(area);
  if (!area || place.toLowerCase().startsWith(area.toLowerCase())) return place;
  return `${place}, ${nameOf(area)}`;
}
