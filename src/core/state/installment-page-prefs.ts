// How the person arranged the page of installments.
import { atom } from 'jotai';
import { AghsatFeature, AghsatPageSection, AghsatValueUnit } from '#core/model/enums.ts';
import { intOrZero } from '#core/model/json.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { type Codec, json, prefAtom } from './preferences.ts';

export interface InstallmentPagePrefs {
  readonly simple: boolean;
  readonly hidden: ReadonlySet<AghsatFeature>;
  /** What a loan may be measured in. */
  readonly units: readonly AghsatValueUnit[];
  readonly defaultUnit: AghsatValueUnit;
  readonly order: readonly AghsatPageSection[];
  /** Tips put to sleep, each with the situation that it was about. */
  readonly snoozed: Readonly<Record<string, string>>;
}

export const usualInstallmentPagePrefs: InstallmentPagePrefs = {
  simple: false,
  hidden: new Set(['upcoming', 'tools']),
  units: AghsatValueUnit,
  defaultUnit: 'gold',
  order: AghsatPageSection,
  snoozed: {},
};

/** Some unit, the default among them, and every section once. */
function normalized(prefs: InstallmentPagePrefs): InstallmentPagePrefs {
  const chosen = AghsatValueUnit.filter((unit) => prefs.units.includes(unit));
  const units = chosen.length > 0 ? chosen : AghsatValueUnit;
  return {
    ...prefs,
    units,
    defaultUnit: units.includes(prefs.defaultUnit) ? prefs.defaultUnit : units[0]!,
    order: [...new Set([...prefs.order, ...AghsatPageSection])],
  };
}

const namesOf = <T extends string>(known: readonly T[], value: unknown): T[] =>
  Array.isArray(value) ? value.filter((name) => known.includes(name)) : [];

const unitNamed = (name: unknown) => AghsatValueUnit.find((unit) => unit === name) ?? 'gold';

/** The form in which the device keeps them and the server gets them. */
export const installmentPagePrefsJson = (prefs: InstallmentPagePrefs): Doc => ({
  version: 2,
  ...prefs,
  hidden: AghsatFeature.filter((feature) => prefs.hidden.has(feature)),
});

export function readInstallmentPagePrefs(value: unknown): InstallmentPagePrefs {
  if (!isDoc(value)) throw new TypeError('object expected');
  const hidden = new Set(namesOf(AghsatFeature, value.hidden));
  // The first version had no switches for these two, which begin hidden.
  if (intOrZero(value.version) < 2) hidden.add('upcoming').add('tools');
  const snoozed = Object.entries(isDoc(value.snoozed) ? value.snoozed : {});
  return normalized({
    simple: value.simple === true,
    hidden,
    units: namesOf(AghsatValueUnit, value.units),
    defaultUnit: unitNamed(value.defaultUnit),
    order: namesOf(AghsatPageSection, value.order),
    snoozed: Object.fromEntries(snoozed.filter((entry): entry is [string, string] => typeof entry[1] === 'string')),
  });
}

const whole = json(readInstallmentPagePrefs, installmentPagePrefsJson);

const prefsOrOlderUnit: Codec<InstallmentPagePrefs> = {
  read(store, key) {
    const held = whole.read(store, key);
    if (held) return held;
    const unit = store.getString('aghsat.valueUnit');
    return unit === undefined ? undefined : { ...usualInstallmentPagePrefs, defaultUnit: unitNamed(unit) };
  },
  write: whole.write,
};

const stored = prefAtom('aghsat.prefs', prefsOrOlderUnit, usualInstallmentPagePrefs);

export const installmentPagePrefsProvider = atom(
  (get) => get(stored),
  (_get, set, prefs: InstallmentPagePrefs) => set(stored, normalized(prefs)),
);
