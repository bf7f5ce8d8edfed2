// The kinds of property, each with its name, icon and colour.
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

export interface PropertyType {
  readonly name: TextTriple;
  readonly icon: IconName;
  /** "#rrggbb" */
  readonly color: string;
}

export const propertyTypes: Readonly<Record<string, PropertyType>> = {
  apartment: { name: ['آپارتمان', 'Flat', 'شقة'], icon: 'apartment', color: '#0ba66b' },
  villa: { name: ['ویلایی', 'House', 'منزل'], icon: 'house', color: '#2e90fa' },
  land: { name: ['زمین', 'Land', 'أرض'], icon: 'landscape', color: '#c4731c' },
  other: { name: ['سایر', 'Other', 'أخرى'], icon: 'home_work', color: '#7a5af8' },
};

/** What this version does not know is shown as a flat. */
export const typeOf = ({ propertyType }: { readonly propertyType: string }): PropertyType =>
  memberOf(propertyTypes, propertyType) ?? propertyTypes.apartment!;
