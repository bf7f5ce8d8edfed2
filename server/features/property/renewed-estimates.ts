// Estimates homes anew once the last estimate is too old, and tells when there is one for the first time or the value has
// clearly changed.
import { dayMs } from '#core/model/day-number.ts';
import { numberOrNull, textOf } from '#core/model/json.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { daysIn, type Source } from '#server/api/telling.ts';
import { listRecords } from '#server/store/records.ts';
import { estimateFields, estimateOf, validDays } from './estimate.ts';

const kind = 'property';
const hour = 11;
const clearlyOther = 0.05;

export const renewedEstimates: Source = ({ db, owner, t, money }, span) => {
  if (daysIn(span, hour).length === 0) return [];
  const { until } = span;
  return listRecords(db, owner, kind).flatMap(({ id, doc }) => {
    const at = Date.parse(textOf(doc.estimatedAt)) || 0;
    if (until - at < validDays * dayMs) return [];
    const estimate = estimateOf(db, doc, until);
    // Without enough listings the estimate of before still says more than none.
    if (!estimate.sufficient) return [];
    const changes = [{ kind, id, doc: { ...doc, ...estimateFields(estimate, until) }, derived: true }] as const;
    const before = at > 0 ? (numberOrNull(doc.estimatedPricePerMeter) ?? 0) : 0;
    if (Math.abs(estimate.estimatePerMeter - before) < before * clearlyOther) return { changes };
    const [title, worth] = [
      textOf(doc.title).trim(),
      money.own(estimate.estimateTotal, textOf(doc.currencyId) || rialCurrencyId),
    ];
    return {
      key: `estimate ${id} ${Math.floor(until / dayMs)}`,
      news: {
        event: 'property.estimate_ready',
        title: title
          ? t(`برآورد تازه‌ی «${title}»`, `A new estimate of “${title}”`, `تقدير جديد لـ«${title}»`)
          : t('برآورد تازه‌ی ملک', 'A new estimate of your property', 'تقدير جديد لعقارك'),
        message: t(`حالا حدود ${worth} می‌ارزد.`, `It is worth about ${worth} now.`, `تبلغ قيمته الآن نحو ${worth}.`),
      },
      changes,
    };
  });
};
