// How this month's daily life divides into needs and wants.
import { useAtomValue } from 'jotai';
import { formatPercent, inSentence } from '#core/model/format.ts';
import { words } from '#core/model/words.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { goToRoute, type HomeCardProps, pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { ShareBar } from '#core/ui/charts/share-bar.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { InfoBanner } from '#core/ui/messages/info-banner.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { colorOfMeaning } from '#core/ui/theme/meanings.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { categoriesByIdProvider, categoriesToClassifyProvider, openNeedFlow } from '#features/categories/index.ts';
import { isSplitDoubtful, type NeedsComparison, needsShareOf } from '../../logic/needs-and-wants.ts';
import { areTransactionsReadProvider, monthChangeProvider, needsAndWantsProvider } from '../../store/home-cards.ts';
import { needsText, wantsText } from '../texts.ts';

/**
 * Shows what this month's spending went to, as amounts of needs and wants and as a bar in percent.
 * All figures come from one shared result: now feeds the amounts and the bar, compared the change
 * badges, and comparison the sentence at the top. The last two may be missing, and the card then
 * leaves out just that piece. Unread transactions and a month without spending are dealt with
 * first, so the division by the whole further down is never by zero. Questions about unanswered
 * categories and a doubtful split are added to the figures and do not replace them.
 */
export function NeedWantHomeCard({ card }: HomeCardProps) {
  const t = useTexts();
  const isRead = useAtomValue(areTransactionsReadProvider);
  const { now, compared, comparison } = useAtomValue(needsAndWantsProvider);
  const categories = useAtomValue(categoriesByIdProvider);
  const isMedium = card.size !== 'small';
  if (!isRead) return <SkeletonBar height={isMedium ? 170 : 130} radius={16} />;
  // Tests the whole spending and not needs plus wants: a month whose expenses are in neither group
  // still gets its card, with the rest of the bar left blank.
  if (now.whole <= 0) {
    return (
      <AppCard onPress={openReports}>
        <p className="text-body text-text-muted">
          {t('این ماه خرجی ثبت نشده.', 'No expenses logged this month.', 'لم تُسجَّل مصروفات هذا الشهر.')}
        </p>
      </AppCard>
    );
  }
  // Only a small card goes without the change badges; medium and large ones show them when there
  // is something to compare with. Each pair is made of the same part before and now, in the order
  // that AmountRow spreads into its arguments.
  return (
    <AppCard onPress={openReports} padding="flex flex-col gap-10 p-14">
      <div className="flex items-start gap-8">
        {comparison && <ComparedSentence comparison={comparison} />}
        <UnansweredHint />
      </div>
      {(['needs', 'wants'] as const).map((part) => (
        <AmountRow
          amount={now[part]}
          compared={isMedium && compared ? [compared.before[part], compared.now[part]] : undefined}
          key={part}
          meaning={part === 'needs' ? 'need' : 'want'}
          name={part === 'needs' ? needsText(t) : wantsText(t)}
        />
      ))}
      <NeedsBar needs={Math.round(needsShareOf(now))} wants={Math.round((now.wants / now.whole) * 100)} />
      {isSplitDoubtful(now, categories) && <DoubtfulNote />}
    </AppCard>
  );
}

const openReports = () => goToRoute('/app/reports?tab=details');

/**
 * Reads the categories without an answer itself and vanishes when there are none. The count in the
 * text is the length of that same list, so answering in the flow lowers it as the list shrinks.
 * The auto margin holds the hint at the end of the line even when no sentence stands before it.
 */
function UnansweredHint() {
  const t = useTexts();
  const count = useAtomValue(categoriesToClassifyProvider).length;
  if (count === 0) return null;
  return (
    <span className="ms-auto">
      <InfoBanner
        icon="help_outline"
        onPress={() => void openNeedFlow()}
        text={t(
          `هنوز نگفته‌ای ${count} دسته نیازند یا خواسته`,
          `${count} categories still have no need-vs-want answer`,
          `${count} فئات بلا إجابة: حاجة أم رغبة`,
        )}
        tone="warning"
      />
    </span>
  );
}

/**
 * The share is already in percent here, so it is formatted without multiplying by 100. Only the
 * tone 'watch' gets the warning dot and the number of points above the usual; any other tone gets
 * a neutral dot and the words that it is close to the usual.
 */
function ComparedSentence({ comparison: { share, aboveUsual, tone } }: { comparison: NeedsComparison }) {
  const t = useTexts();
  const language = useLanguage();
  const percent = formatPercent(share, language);
  const points = inSentence(aboveUsual);
  return (
    <p className="flex min-w-0 grow items-start gap-8 text-body font-bold">
      <span
        className="mt-6 size-8 shrink-0 rounded-full"
        style={{ background: colorOf(tone === 'watch' ? 'warning' : 'neutral') }}
      />
      {tone === 'watch'
        ? t(
            `${percent} خرج این ماه نیاز بود؛ ${points} واحد بالاتر از معمولِ خودت در ۳ ماه گذشته`,
            `${percent} of this month’s spending was needs; ${points} points above your own usual for the past 3 months`,
            `${percent} من إنفاق هذا الشهر احتياجات؛ أعلى بـ ${points} نقاط من معتادك في آخر 3 أشهر`,
          )
        : t(
            `${percent} خرج این ماه نیاز بود؛ نزدیک به معمولِ خودت در ۳ ماه گذشته`,
            `${percent} of this month’s spending was needs; close to your own usual for the past 3 months`,
            `${percent} من إنفاق هذا الشهر احتياجات؛ قريب من معتادك في آخر 3 أشهر`,
          )}
    </p>
  );
}

/**
 * The name is the translated text on the row, while meaning only selects its colour. The caller
 * has to keep the two in step.
 */
interface AmountRowProps {
  name: string;
  meaning: 'need' | 'want';
  amount: number;
  /** Last month and this one; without them no change is shown. */
  compared: readonly [before: number, now: number] | undefined;
}

/**
 * Without a pair to compare, the badge gets a null percent, the same value that it gets when no
 * change can be told. Lower counts as better for needs as well as wants, because both rows are
 * spending.
 */
function AmountRow({ name, meaning, amount, compared }: AmountRowProps) {
  const money = useMoney();
  const changeOf = useAtomValue(monthChangeProvider);
  return (
    <p className="flex flex-wrap items-center gap-x-8 text-body">
      <span className="size-8 rounded-full" style={{ background: colorOfMeaning(meaning) }} />
      <span className="min-w-0 grow font-bold text-text-muted">{name}</span>
      <DeltaBadge compact lowerIsBetter percent={compared ? changeOf(...compared) : null} />
      <Amount className="font-bold" text={money.ofRials(amount, { compact: true })} />
    </p>
  );
}

/** In whole percent: the bar moves when its text does. What nobody called either stays blank. */
function NeedsBar({ needs, wants }: { needs: number; wants: number }) {
  const t = useTexts();
  const language = useLanguage();
  const percent = formatPercent(needs, language);
  // Needs and wants are rounded apart, so the blank part is what they leave of 100. With 40 and 35
  // it is 25. Two halves such as 49.5 and 50.5 round to 50 and 51, which would leave -1, and the
  // maximum turns that into 0. The caption uses the same rounded needs as the bar.
  return (
    <div>
      <ShareBar
        height={8}
        parts={[
          { key: 'needs', value: needs, color: colorOfMeaning('need') },
          { key: 'wants', value: wants, color: colorOfMeaning('want') },
          { key: 'other', value: Math.max(100 - needs - wants, 0), color: colorOf('border') },
        ]}
      />
      <p className="pt-4 text-caption text-text-muted">
        {t(`${percent} نیاز`, `${percent} needs`, `${percent} احتياجات`)}
      </p>
    </div>
  );
}

/**
 * Stands below the bar when isSplitDoubtful says so, and leads to the categories, where the marks
 * that the split rests on can be set. The figures above it stay visible.
 */
function DoubtfulNote() {
  const t = useTexts();
  return (
    <div className="flex flex-wrap items-center gap-6 text-caption text-text-muted">
      <Icon name="flag" size={16} />
      <span className="min-w-0 grow basis-[10rem]">
        {t(
          'هیچ دسته‌ای را نیاز علامت نزده‌ای؛ این تقسیم قابل‌اعتماد نیست.',
          'You’ve never flagged a category as a need; this split isn’t reliable.',
          'لم تحدد أي فئة كحاجة؛ هذا التقسيم غير موثوق.',
        )}
      </span>
      <AppButton
        label={t(...words.categories)}
        onPress={() => void pushRoute('/app/categories')}
        size="xs"
        trailingIcon="chevron_right"
        variant="ghost"
      />
    </div>
  );
}
