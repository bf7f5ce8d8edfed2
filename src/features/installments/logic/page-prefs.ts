// How the person arranged the pages of installments: which cards they show, in which order, and what was waved away.
import {
  AghsatFeature,
  AghsatPageSection,
  AghsatValueUnit,
  simpleAghsatFeatures,
} from '#core/model/enums/installments.ts';
import { docOf, wholeOrZero } from '#core/model/json.ts';
import { isDoc } from '#core/model/record.ts';

export interface InstallmentPagePrefs {
  /** Of this form, in which they are kept everywhere. */
  readonly version: 2;
  /** Only what is needed to pay. */
  readonly simple: boolean;
  readonly hidden: readonly AghsatFeature[];
  /** What a loan may be measured in. */
  readonly units: readonly AghsatValueUnit[];
  readonly defaultUnit: AghsatValueUnit;
  readonly order: readonly AghsatPageSection[];
  /** Tips put to sleep, each with the situation that it was about. */
  readonly snoozed: Readonly<Record<string, string>>;
}

export const usualPagePrefs: InstallmentPagePrefs = {
  version: 2,
  simple: false,
  hidden: ['upcoming', 'tools'],
  units: AghsatValueUnit,
  defaultUnit: 'gold',
  order: AghsatPageSection,
  snoozed: {},
};

/** Some unit, the default among them, and every section once. */
export function normalizedPagePrefs(prefs: InstallmentPagePrefs): InstallmentPagePrefs {
  const chosen = AghsatValueUnit.filter((unit) => prefs.units.includes(unit));
  const units = chosen.length > 0 ? chosen : AghsatValueUnit;
  return {
    ...prefs,
    hidden: AghsatFeature.filter((feature) => prefs.hidden.includes(feature)),
    units,
    defaultUnit: units.includes(prefs.defaultUnit) ? prefs.defaultUnit : units[0]!,
    order: [...new Set([...prefs.order, ...AghsatPageSection])],
  };
}

const namesOf = <T extends string>(known: readonly T[], value: unknown): T[] =>
  Array.isArray(value) ? value.filter((name) => known.includes(name)) : [];

/** The first version had no switches for some cards, which begin hidden. */
const hiddenAtFirst = usualPagePrefs.hidden;

export function readPagePrefs(value: unknown): InstallmentPagePrefs {
  if (!isDoc(value)) throw new TypeError('object expected');
  const hidden = namesOf(AghsatFeature, value.hidden);
  const snoozed = Object.entries(docOf(value.snoozed));
  return normalizedPagePrefs({
    version: 2,
    simple: value.simple === true,
    hidden: wholeOrZero(value.version) < 2 ? [...hidden, ...hiddenAtFirst] : hidden,
    units: namesOf(AghsatValueUnit, value.units),
    defaultUnit: unitNamed(value.defaultUnit),
    order: namesOf(AghsatPageSection, value.order),
    snoozed: Object.fromEntries(snoozed.filter((entry): entry is [string, string] => typeof entry[1] === 'string')),
  });
}

export const unitNamed = (name: unknown): AghsatValueUnit => AghsatValueUnit.find((unit) => unit === name) ?? 'gold';

export const isFeatureOn = ({ hidden }: InstallmentPagePrefs, feature: AghsatFeature): boolean =>
  !hidden.includes(feature);

/** Whether its card may show now. */
export const isFeatureVisible = (prefs: InstallmentPagePrefs, feature: AghsatFeature): boolean =>
  isFeatureOn(prefs, feature) && (!prefs.simple || simpleAghsatFeatures.includes(feature));

export const withFeature = (
  prefs: InstallmentPagePrefs,
  feature: AghsatFeature,
  isOn: boolean,
): InstallmentPagePrefs => ({
  ...prefs,
  hidden: isOn ? prefs.hidden.filter((other) => other !== feature) : [...prefs.hidden, feature],
});

/** A tip and the situation that it tells of: closed, it comes back with the next situation. */
export interface Tip {
  readonly key: string;
  readonly situation: string;
}

export const isSnoozed = ({ snoozed }: InstallmentPagePrefs, { key, situation }: Tip): boolean =>
  snoozed[key] === situation;
