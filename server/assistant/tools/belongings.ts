// What the person's own home, land or car is worth.
import { hasEstimate, worthOf } from '#core/model/property-worth.ts';
import { Property } from '#core/model/records/property.ts';
import type { Question } from '../question.ts';
import { type Answer, listed, tool } from '../tool.ts';
import { assetTools } from './assets.ts';

/** "زمین‌هام", "املاکم": each, and what they come to. */
function together({ basis }: Question, all: readonly Property[]): Answer {
  const { t, money, rates } = basis;
  const unknown = t('قیمتش معلوم نیست', 'its price is unknown', 'سعره غير معروف');
  const lines = all.map((one) => {
    const rials = worthOf(one);
    return `${one.title ?? ''}: ${rials > 0 ? money.own(String(rials), one.currencyId) : unknown}`;
  });
  const total = money.ofRials(all.reduce((sum, one) => sum + (rates.inRials(worthOf(one), one.currencyId) ?? 0), 0));
  return {
    text: [
      t(`روی هم حدود ${total} می‌ارزد.`, `Altogether they are worth about ${total}.`, `تساوي مجتمعة نحو ${total}.`),
      listed(lines),
    ].join('\n\n'),
    links: [{ title: t('املاک', 'Property', 'العقارات'), route: '/app/property' }],
  };
}

function worth(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, recordsOf } = basis;
  const properties = recordsOf('property', Property);
  const several = question.pieces.map(({ named }) => properties.filter(({ id }) => named.some((one) => one.id === id)));
  const all = several.find(({ length }) => length > 1);
  if (all && question.pieces.length === 1) {
    for (const piece of question.pieces) question.take(piece);
    return question.isNow('month', 'year') ? together(question, all) : undefined;
  }
  const named = question.named('belonging');
  if (!(named && question.isNow('month', 'year'))) return;
  const property = properties.find(({ id }) => id === named.id);
  // The car and whatever else bears a price of its own stands among the assets.
  if (!property) return assetTools.list_assets.answer(question);
  const links = [{ title: named.name, route: `/app/property/${encodeURIComponent(named.id)}` }];
  const rials = worthOf(property);
  if (rials <= 0) {
    return {
      text: t(
        `قیمت «${named.name}» معلوم نیست؛ نه برآوردی هست و نه قیمت خرید.`,
        `Nobody knows what “${named.name}” is worth: it has neither an estimate nor a purchase price.`,
        `قيمة «${named.name}» غير معروفة؛ لا تقدير لها ولا سعر شراء.`,
      ),
      links,
    };
  }
  const sum = money.own(String(rials), property.currencyId);
  const perMeter = money.own(property.estimatedPricePerMeter, property.currencyId);
  return {
    text: hasEstimate(property)
      ? t(
          `«${named.name}» حدود ${sum} می‌ارزد؛ متری ${perMeter}.`,
          `“${named.name}” is worth about ${sum}, ${perMeter} a square metre.`,
          `«${named.name}» تساوي نحو ${sum}؛ المتر بـ${perMeter}.`,
        )
      : t(
          `«${named.name}» را ${sum} خریده‌ای؛ قیمت امروزش معلوم نیست.`,
          `You paid ${sum} for “${named.name}”. What it is worth today is unknown.`,
          `اشتريت «${named.name}» بـ${sum}؛ قيمتها اليوم غير معروفة.`,
        ),
    links,
  };
}

export const belongingTools = {
  get_belonging_worth: tool(['دارایی‌ها', 'assets', 'الأصول'], ['list_assets'], worth),
};
