// What the assistant makes of a sentence: which intent wins, with what answer, and what kept others out.

import { formatFixed } from '#core/model/format.ts';
import type { Texts } from '#core/model/language.ts';
import { useServerText } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ShowMoreList } from '#core/ui/lists/show-more.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { type Excluded, type MatchTest, testMatch } from '../../store/intents.ts';
import { AskCard } from '../ask-card.tsx';

/**
 * Holds no state of its own: testMatch goes to AskCard as the request, and the child function
 * turns the MatchTest that comes back into a Result. The tool runs against real data, as the
 * detail text tells the user, so the answer shown is what the tool gave and not a sample.
 */
export function MatcherCard() {
  const t = useTexts();
  return (
    <AskCard
      ask={testMatch}
      detail={t(
        'سؤال را بنویس تا ببینی کدام نیت برنده می‌شود؛ ابزار واقعاً روی داده‌ی خودت اجرا می‌شود.',
        'Type a question to see which intent wins; the tool is actually run against your own data.',
        'اكتب سؤالًا لترى أي نيّة تفوز؛ تُنفَّذ الأداة فعليًا على بياناتك.',
      )}
      title={t('آزمون ماتچر', 'Matcher test', 'اختبار الموجِّه')}
    >
      {(test) => <Result test={test} />}
    </AskCard>
  );
}

/**
 * Draws one MatchTest without asking for anything more. The chips depend on each other, while the
 * sections for left words, answer, exclusions and scores each appear only when they have something
 * to show. With matched set and ambiguous true, the intent chip stands beside "Several things fit"
 * and the confidence chip is left out; with matched set and ambiguous false, confident picks
 * between the success and the warning chip.
 */
function Result({ test }: { test: MatchTest }) {
  const t = useTexts();
  const language = useLanguage();
  // Only the answer passes through this function. Intent keys, words and exclusion reasons are
  // shown as they came, and scores go through formatFixed with the current language.
  const shown = useServerText();
  // The three lists must be arrays, also when there is nothing in them, because their length is
  // read without a check. matched and answer may be missing, and each use of them is guarded.
  const { matched, confident, ambiguous, scores, excluded, left, answer } = test;
  return (
    <>
      <div className="flex flex-wrap gap-6">
        {matched && (
          <StatusChip
            icon="check_circle"
            label={[matched.key, matched.tool].filter(Boolean).join(' · ')}
            variant="primary"
          />
        )}
        {matched && !ambiguous && (
          <StatusChip
            label={confident ? t('مطمئن', 'Confident', 'واثق') : t('نامطمئن', 'Not confident', 'غير واثق')}
            variant={confident ? 'success' : 'warning'}
          />
        )}
        {ambiguous && (
          <StatusChip
            icon="help_outline"
            label={t('چند چیز به آن می‌خورد', 'Several things fit', 'تنطبق عليه عدة أشياء')}
            variant="warning"
          />
        )}
        {!matched && (
          <StatusChip
            icon="help_outline"
            label={t('هیچ نیتی مطابقت نداشت', 'No intent matched', 'لم تُطابق أي نيّة')}
            variant="warning"
          />
        )}
      </div>
      {left.length > 0 && (
        <p className="text-caption text-text-secondary">
          {t('واژه‌های نفهمیده: ', 'Words not understood: ', 'كلمات غير مفهومة: ')}
          {left.join('، ')}
        </p>
      )}
      {answer && (
        <section className="flex flex-col gap-6">
          <PartHeading>{t('پاسخ', 'Answer', 'الإجابة')}</PartHeading>
          <p className="rounded-12 bg-surface-muted p-12 text-body wrap-anywhere whitespace-pre-line" dir="auto">
            {shown(answer)}
          </p>
        </section>
      )}
      {excluded.length > 0 && (
        <section className="flex flex-col gap-4">
          <PartHeading>
            {t('چرا نیت‌های دیگر حذف شدند', 'Why other intents were excluded', 'لماذا استُبعدت نيّات أخرى')}
          </PartHeading>
          {excluded.map((one) => (
            <p className="text-caption" key={one.key}>
              <bdi className="font-bold">{one.key}</bdi>: {reasonOf(one, t)}
            </p>
          ))}
        </section>
      )}
      {scores.length > 0 && (
        <section>
          <PartHeading>
            {t('شباهت به عبارت‌های هر نیت', 'Likeness to the phrases of each intent', 'الشبه بعبارات كل نيّة')}
          </PartHeading>
          <ShowMoreList collapsedCount={5}>
            {scores.map(({ key, score }) => (
              <p className="flex justify-between gap-12 pt-4 text-caption" key={key}>
                <bdi className="min-w-0 wrap-anywhere">{key}</bdi>
                <bdi>{formatFixed(score, 3, language)}</bdi>
              </p>
            ))}
          </ShowMoreList>
        </section>
      )}
    </>
  );
}

/** The first that holds is enough to know. */
function reasonOf({ forbidden, missingRequire, needsName }: Excluded, t: Texts): string {
  // The order of the checks decides which reason is shown. An intent that is kept out by a
  // forbidden word and also lacks a required group is reported for the forbidden word alone.
  if (forbidden.length > 0) {
    const words = forbidden.join('، ');
    return t(
      `واژه‌ی ممنوعه‌ی موجود در جمله: ${words}`,
      `Forbidden word present: ${words}`,
      `كلمة ممنوعة موجودة: ${words}`,
    );
  }
  // Reached only when no forbidden word was found. Each entry here is a whole group of which not
  // one word was in the sentence.
  if (missingRequire.length > 0) {
    // The slash joins words of which any one would have been enough, and the comma joins groups
    // that are all needed. For example, [['spent', 'paid'], ['month']] becomes "spent/paid،
    // month".
    const groups = missingRequire.map((group) => group.join('/')).join('، ');
    return t(`گروه الزامی نیامده: ${groups}`, `Missing required group: ${groups}`, `مجموعة إلزامية مفقودة: ${groups}`);
  }
  // The money figure is the fallback and is not read from any field: whatever has two empty lists
  // and no needsName ends here. A further kind of exclusion needs its own check above this line,
  // or it would be shown as a missing money figure.
  return needsName
    ? t(
        'نام کاندیدایی (دسته/حساب) در جمله نبود',
        'No candidate name (category/account) in the sentence',
        'لا يوجد اسم مرشح (فئة/حساب) في الجملة',
      )
    : t('رقم پولی در جمله نبود', 'No money figure in the sentence', 'لا يوجد رقم مالي في الجملة');
}
