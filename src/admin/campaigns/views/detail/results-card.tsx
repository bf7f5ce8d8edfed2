// What those did who were written to, beside those who were left alone, and how sure the difference is.
import { formatNumber, formatRoughPercent, withSign } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';
import type { CampaignResults } from '#core/model/records/campaign.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { type ReportAtom, ReportView } from '../../../common/index.ts';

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

const inSentence = (count: number) => formatNumber(count, { language: 'en' });

function pointsText(points: number, language: AppLanguage): string {
  const text = formatNumber(points, { decimals: 1, language });
  return withSign(points > 0 && Number(points.toFixed(1)) !== 0 ? `+${text}` : text);
}

function Results({ results }: { results: CampaignResults }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const { treatment, control, perStep, smsCost } = results;
  const scale = Math.max(treatment.rate, control.rate, 0.01);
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
          `${converted} of ${members} in the messaged group reached the goal`,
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
          const [out, read, skipped] = [figures.sent, figures.opened, figures.skipped].map(inSentence);
          return (
            <li key={figures.step}>
              {t(
                `مرحله‌ی ${figures.step}: ${out} فرستاده، ${read} بازشده، ${skipped} ردشده`,
                `Step ${figures.step}: ${out} sent, ${read} opened, ${skipped} skipped`,
                `الخطوة ${figures.step}: أُرسل ${out}، فُتح ${read}، تُجووز ${skipped}`,
              )}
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

function Lift({ results: { treatment, control, liftPts, liftCi95, sufficient } }: { results: CampaignResults }) {
  const t = useTexts();
  const language = useLanguage();
  if (!sufficient) {
    return (
      <p className="flex items-start gap-6 text-text-secondary">
        <Icon className="mt-2 shrink-0" name="hourglass_empty" size={18} />
        {treatment.members > 0 && control.members === 0
          ? t(
              'گروه مقایسه‌ای نیست؛ معلوم نمی‌شود بی‌پیام چه می‌شد.',
              'There is no control group to tell what would have happened without messages.',
              'لا توجد مجموعة مقارنة تُظهر ما كان سيحدث بلا رسائل.',
            )
          : t(
              'هنوز برای نتیجه‌گیری زود است؛ هر گروه دست‌کم ۳۰ نفر می‌خواهد.',
              'Too early to conclude: each group needs at least 30 people.',
              'من المبكر الاستنتاج: تحتاج كل مجموعة إلى 30 شخصًا على الأقل.',
            )}
      </p>
    );
  }
  const lift = pointsText(liftPts, language);
  const [low, high] = (liftCi95 ?? []).map((bound) => pointsText(bound, language));
  const range =
    low &&
    high &&
    t(`(با اطمینان ۹۵٪: ${low} تا ${high})`, `(95% sure: ${low} to ${high})`, `(بثقة 95٪: ${low} إلى ${high})`);
  return (
    <p className={`font-bold ${liftPts > 0 ? 'text-success' : ''}`}>
      {t(
        `پیام‌ها نرخ رسیدن به هدف را ${lift} واحد درصد جابه‌جا کردند`,
        `The messages changed the rate by ${lift} percentage points`,
        `غيّرت الرسائل المعدل بمقدار ${lift} نقطة مئوية`,
      )}
      {range && <span className="font-normal"> {range}</span>}
    </p>
  );
}
