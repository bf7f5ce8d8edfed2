// What those did whom the messages are for, beside those who were left alone, and how sure the difference is.

import { type CampaignDoubt, fewestReached, fewestToJudge } from '#core/model/campaigns.ts';
import { formatNumber, formatRoughPercent, inSentence, withSign } from '#core/model/format.ts';
import { memberOf } from '#core/model/json.ts';
import type { AppLanguage, TextTriple } from '#core/model/language.ts';
import type { CampaignResults } from '#core/model/records/campaign.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { type ReportAtom, ReportView } from '../../../common/index.ts';
import { WhyNotList } from './why-not.tsx';

/**
 * Results needs a loaded report, which ReportView hands to it; until then the card shows only what
 * ReportView makes of the atom's state.
 */
export function ResultsCard({ report }: { report: ReportAtom<CampaignResults> }) {
  const t = useTexts();
  const title = t('نتیجه: پیام اثر کرد؟', 'Result: did the messages work?', 'النتيجة: هل أثّرت الرسائل؟');
  return (
    <TitledCard icon="insights" title={title}>
      <ReportView report={report} title={title}>
        {(results) => <Results results={results} />}
      </ReportView>
    </TitledCard>
  );
}

/**
 * Text for a difference in percentage points, with one decimal. Lift uses it for the difference
 * and for both ends of its range, so all three are rounded and signed alike.
 */
function pointsText(points: number, language: AppLanguage): string {
  const text = formatNumber(points, { decimals: 1, language });
  // The plus sign depends on the rounded value, so that no zero carries one: 0.04 rounds to 0.0
  // and stays bare, 0.06 rounds to 0.1 and gets the plus. Negative values and zero pass on as
  // formatNumber wrote them.
  return withSign(points > 0 && Number(points.toFixed(1)) !== 0 ? `+${text}` : text);
}

/**
 * Shows both groups' rates as bars, then the verdict from Lift, then the way from sending to the
 * goal in total and by step. A campaign without a control group has no second bar, as its rate
 * would say nothing.
 */
function Results({ results }: { results: CampaignResults }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const { treatment, control, perStep, smsCost } = results;
  // Both bars share this scale, so their lengths can be compared and the larger rate fills its
  // bar: rates of 0.3 and 0.2 give fractions of 1 and about 0.67. The floor of 0.01 prevents a
  // division by zero when nobody has converted, and keeps tiny rates short: 0.005 fills half a bar
  // at most.
  const scale = Math.max(treatment.rate, control.rate, 0.01);
  // Order matters here, as each name takes the count at its own position. The same texts serve the
  // first bar and the summary sentence further down, so the two can't disagree.
  const [members, sent, opened, converted] = [
    treatment.members,
    treatment.sent,
    treatment.opened,
    treatment.converted,
  ].map(inSentence);
  const [alone, aloneConverted] = [control.members, control.converted].map(inSentence);
  const cost = money.ofRials(smsCost);
  return (
    <div className="flex flex-col gap-10 text-body">
      <RankedBarRow
        fraction={treatment.rate / scale}
        title={t(
          `${converted} نفر از ${members} نفرِ گروه پیام به هدف رسیدند`,
          `${converted} of ${members} in the message group reached the goal`,
          `بلغ الهدف ${converted} من ${members} في مجموعة الرسائل`,
        )}
        valueText={formatRoughPercent(treatment.rate, language)}
      />
      {control.members > 0 && (
        <RankedBarRow
          barColor={colorOf('textMuted')}
          fraction={control.rate / scale}
          title={t(
            `${aloneConverted} نفر از ${alone} نفرِ بی‌پیام خودشان این کار را کردند`,
            `${aloneConverted} of ${alone} without messages did it on their own`,
            `فعلها ${aloneConverted} من ${alone} بلا رسائل من تلقاء أنفسهم`,
          )}
          valueText={formatRoughPercent(control.rate, language)}
        />
      )}
      <Lift results={results} />
      <p className="pt-6 font-bold">{t('از ارسال تا هدف', 'From sending to the goal', 'من الإرسال إلى الهدف')}</p>
      <p>
        {t(
          `از ${members} نفر، ${sent} نفر پیام گرفتند، ${opened} نفر بازش کردند و ${converted} نفر به هدف رسیدند`,
          `Of ${members} people, ${sent} got a message, ${opened} opened it, ${converted} reached the goal`,
          `من ${members} أشخاص وصلت الرسالة إلى ${sent}، وفتحها ${opened}، وبلغ الهدف ${converted}`,
        )}
      </p>
      <ul className="text-text-secondary">
        {perStep.map((figures) => {
          // These belong to a single step and have names of their own, apart from the totals sent
          // and opened above. Each step also lists its own reasons for messages that did not go
          // out.
          const [out, read, skipped] = [figures.sent, figures.opened, figures.skipped].map(inSentence);
          return (
            <li className="flex flex-col" key={figures.step}>
              {t(
                `مرحله‌ی ${figures.step}: ${out} فرستاده، ${read} بازشده، ${skipped} ردشده`,
                `Step ${figures.step}: ${out} sent, ${read} opened, ${skipped} skipped`,
                `الخطوة ${figures.step}: أُرسل ${out}، فُتح ${read}، تُجووز ${skipped}`,
              )}
              <WhyNotList why={figures.why} />
            </li>
          );
        })}
      </ul>
      <p>
        {t(
          `هزینه‌ی پیامک تا حالا: ${cost}`,
          `Cost of the SMS so far: ${cost}`,
          `تكلفة الرسائل النصية حتى الآن: ${cost}`,
        )}
      </p>
    </div>
  );
}

/**
 * What Lift says in place of a number while the result can't be judged. The key type takes in
 * every doubt but the empty one, so a new doubt without a text here fails to type-check. The
 * limits are put in from the shared constants, which keeps the wording in step with them.
 */
const doubts: Readonly<Record<Exclude<CampaignDoubt, ''>, TextTriple>> = {
  message: [
    'هنوز پیامی به کسی نرسیده؛ چیزی برای سنجیدن نیست.',
    'Nobody has had a message yet, so there is nothing to judge.',
    'لم تصل رسالة إلى أحد بعد؛ لا شيء للحكم عليه.',
  ],
  control: [
    'گروه مقایسه‌ای نیست؛ معلوم نمی‌شود بی‌پیام چه می‌شد.',
    'There is no control group to tell what would have happened without messages.',
    'لا توجد مجموعة مقارنة تُظهر ما كان سيحدث بلا رسائل.',
  ],
  days: [
    'هنوز برای نتیجه‌گیری زود است؛ مهلت هدف تمام نشده.',
    'Too early to conclude: the days for the goal aren’t over.',
    'من المبكر الاستنتاج: لم تنته أيام الهدف بعد.',
  ],
  people: [
    `هنوز برای نتیجه‌گیری زود است؛ هر گروه دست‌کم ${fewestToJudge} نفر می‌خواهد.`,
    `Too early to conclude: each group needs at least ${fewestToJudge} people.`,
    `من المبكر الاستنتاج: تحتاج كل مجموعة إلى ${fewestToJudge} شخصًا على الأقل.`,
  ],
  reached: [
    `نمی‌شود نتیجه گرفت؛ در هر گروه دست‌کم ${fewestReached} نفر باید به هدف رسیده باشند و ${fewestReached} نفر نه.`,
    `No conclusion possible: in each group at least ${fewestReached} people must have reached the goal, and ${fewestReached} must not.`,
    `لا يمكن الاستنتاج: يجب أن يبلغ الهدف ${fewestReached} أشخاص على الأقل في كل مجموعة، وألا يبلغه ${fewestReached}.`,
  ],
};

/**
 * Either a reason why there is no verdict, or the verdict itself; a difference is never shown
 * without sufficient data. Whether the data suffice and whether the effect is clear come with the
 * results and are not worked out here.
 */
function Lift({ results }: { results: CampaignResults }) {
  const t = useTexts();
  const language = useLanguage();
  const { treatment, control, liftPts, liftCi95, sufficient, isClear, doubt, judged } = results;
  // This check must precede everything that prints liftPts. A doubt that has no text in the table
  // falls back to the one about too few people, so the line is never blank.
  if (!sufficient) {
    return (
      <p className="flex items-start gap-6 text-text-secondary">
        <Icon className="mt-2 shrink-0" name="hourglass_empty" size={18} />
        {t(...(memberOf<TextTriple>(doubts, doubt) ?? doubts.people))}
      </p>
    );
  }
  // Colour follows the raw number: only a clear gain turns green, while a clear loss or an unclear
  // difference keeps the normal colour.
  const lift = pointsText(liftPts, language);
  // Without an interval the list is empty, both bounds are undefined and the bracketed range is
  // dropped, while the sentence before it stays.
  const [low, high] = (liftCi95 ?? []).map((bound) => pointsText(bound, language));
  // The bounds are text by now, so one that is exactly zero still counts as present; as a number
  // it would be falsy and hide the whole range.
  const range =
    low &&
    high &&
    t(`(با اطمینان ۹۵٪: ${low} تا ${high})`, `(95% sure: ${low} to ${high})`, `(بثقة 95٪: ${low} إلى ${high})`);
  // The verdict may rest on fewer people than have joined. With 100 in each group and 180 judged
  // the note appears; with all 200 judged it goes away.
  const isPartial = judged < treatment.members + control.members;
  const basis = inSentence(judged);
  return (
    <div>
      <p className={`font-bold ${isClear && liftPts > 0 ? 'text-success' : ''}`}>
        {isClear
          ? t(
              `پیام‌ها نرخ رسیدن به هدف را ${lift} واحد درصد جابه‌جا کردند`,
              `The messages changed the rate by ${lift} percentage points`,
              `غيّرت الرسائل المعدل بمقدار ${lift} نقطة مئوية`,
            )
          : t(
              `اثر روشنی دیده نمی‌شود؛ تفاوت ${lift} واحد درصد شاید اتفاقی باشد`,
              `No clear effect: a difference of ${lift} percentage points may be chance`,
              `لا أثر واضح: قد يكون فرق ${lift} نقطة مئوية صدفة`,
            )}
        {range && <span className="font-normal"> {range}</span>}
      </p>
      {isPartial && (
        <p className="text-caption text-text-secondary">
          {t(
            `از روی ${basis} نفری که مهلتشان تمام شده`,
            `Judged by the ${basis} people whose days are over`,
            `استنادًا إلى ${basis} أشخاص انتهت أيامهم`,
          )}
        </p>
      )}
    </div>
  );
}
