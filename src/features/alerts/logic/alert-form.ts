// What is filled in while an alert is set, and the record that comes of it. Money stands in the fields as the person
// thinks of it, and in records in rials.
import { isRelative } from '#core/model/alerts/condition.ts';
import { alertSourceOf, thresholdUnitOf } from '#core/model/alerts/sources.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import { Hoshdar } from '#core/model/records/hoshdar.ts';

export interface AlertForm {
  /** Null until one is chosen. */
  readonly source: string | null;
  readonly referenceId: string | null;
  readonly condition: string;
  readonly threshold: string;
  readonly frequency: string;
  readonly title: string;
}

/** With what a new alert begins; the threshold as in records. */
export type AlertDraft = Partial<Pick<Hoshdar, 'manba' | 'marjaId' | 'shart' | 'astane' | 'onvan'>>;

/** A link can bring all that is known of a new alert. */
export const draftIn = (order: URLSearchParams): AlertDraft => {
  const [manba, marjaId, shart, astane] = ['new', 'of', 'when', 'at'].map((name) => order.get(name) || undefined);
  return { ...(manba && { manba }), ...(marjaId && { marjaId }), ...(shart && { shart }), ...(astane && { astane }) };
};

type Scale = number;
const isMoney = (watch: Pick<Hoshdar, 'manba' | 'shart'>) => thresholdUnitOf(watch) === 'rial';

export function formOf(alert: AlertDraft & Partial<Pick<Hoshdar, 'tekrar'>>, scale: Scale): AlertForm {
  const { manba, marjaId = null, shart = 'bishtar', astane, tekrar = 'har_bar', onvan = '' } = alert;
  const money = manba !== undefined && isMoney({ manba, shart });
  const threshold = astane === undefined ? '' : amountText(readAmount(astane) / (money ? scale : 1));
  return { source: manba ?? null, referenceId: marjaId, condition: shart, threshold, frequency: tekrar, title: onvan };
}

export const withSource = (form: AlertForm, source: string | null): AlertForm => ({
  ...form,
  source,
  referenceId: null,
  threshold: '',
});

/** Five percent is no five tomans. */
export const withCondition = (form: AlertForm, condition: string): AlertForm => ({
  ...form,
  condition,
  threshold: isRelative(condition) === isRelative(form.condition) ? form.threshold : '',
});

export const isWatching = ({ source, referenceId }: AlertForm): boolean =>
  source !== null && (alertSourceOf(source).picker === 'none' || Boolean(referenceId));

export function hasThreshold({ threshold, condition }: AlertForm): boolean {
  const value = Number(threshold);
  return threshold.trim() !== '' && Number.isFinite(value) && (value > 0 || !isRelative(condition));
}

/** As the records of all devices write it: 25 is "25.0". */
const fractionText = (value: number) => {
  const text = amountText(value);
  return text.includes('.') ? text : `${text}.0`;
};

/** The threshold as records hold it. */
export function thresholdOf({ source, condition, threshold }: AlertForm, scale: Scale): string {
  const money = source !== null && isMoney({ manba: source, shart: condition });
  return fractionText(readAmount(threshold) * (money ? scale : 1));
}

/** @param held the alert as it is by now; undefined for a new one */
export function alertOfForm(form: AlertForm, id: string, scale: Scale, held?: Hoshdar): Hoshdar {
  const { source, referenceId, condition, frequency, title } = form;
  const typed = thresholdOf(form, scale);
  return {
    ...(held ?? Hoshdar.read({ id })),
    id,
    onvan: title.trim(),
    manba: source!,
    marjaId: alertSourceOf(source!).picker === 'none' ? null : referenceId,
    shart: condition,
    astane: held && readAmount(held.astane) === readAmount(typed) ? held.astane : typed,
    tekrar: frequency,
    faal: true,
  };
}
