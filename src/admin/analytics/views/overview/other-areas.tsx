// The headline figure of each other section; a tile leads there.

import { useAtomValue } from 'jotai';
import { inSentence } from '#core/model/format.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { FigureTile, TileGrid } from '../../../common/index.ts';
import { figureText } from '../../logic/figure-text.ts';
import type { Metric } from '../../logic/reports.ts';
import { type SectionKey, sections } from '../../sections.ts';
import { reportOf } from '../../store/reports.ts';
import type { SectionProps } from '../analytics-screen.tsx';
import { useWriting } from '../figures.tsx';

/**
 * What a tile needs before it is drawn. The section decides both where a press leads and which
 * tone the tile takes. A caption must be stated even if undefined, while change may be left out by
 * tiles that have no comparison.
 */
interface AreaTile {
  readonly title: string;
  readonly section: SectionKey;
  readonly icon: IconName;
  readonly value: string;
  readonly caption: string | undefined;
  readonly change?: Metric | undefined;
}

/**
 * Reads five reports and looks only at their values, so it neither waits nor shows errors. The six
 * tiles stand from the first render, and each fills in when its own report arrives. A slow or
 * failed report leaves its tiles without a figure and doesn't hold back the others.
 */
export function OtherAreas({ period, onSection }: SectionProps) {
  const writing = useWriting();
  const { t } = writing;
  const revenue = useAtomValue(reportOf('revenue', period)).value;
  const lifecycle = useAtomValue(reportOf('lifecycle', period)).value;
  const support = useAtomValue(reportOf('support', period)).value;
  const activity = useAtomValue(reportOf('activity', period)).value;
  const referral = useAtomValue(reportOf('referral', period)).value;
  // The default covers undefined alone; null would pass through to the formatter.
  const count = (value = 0) => inSentence(value);
  // The loose comparison covers both an activity report that hasn't arrived and one whose
  // moneyCoverageFrom is null. Because the result is a constant, TypeScript also takes a true
  // value as proof that activity exists, which lets the money tile read its fields without further
  // checks.
  const hasMoney = activity?.moneyCoverageFrom != null;
  // Formatted ahead because the caption uses it in three languages. Without a referral report it
  // is built from null, but the caption is then left out.
  const factor = figureText('ratio', referral?.kFactor ?? null, writing);
  // A missing report passes null to figureText and leaves the caption undefined, so no count is
  // made up for it. The change is handed over when the report's window is sufficient; the expenses
  // tile also needs money data, and otherwise says that none is collected yet. The ticket caption
  // tests unanswered first: 2 unanswered of 4 says 2 are waiting, 0 of 4 says all have had a
  // reply, and 0 with an empty backlog says the queue is clear.
  const tiles: readonly AreaTile[] = [
    {
      title: t('در این بازه دریافت شد', 'Collected this period', 'تم التحصيل هذه الفترة'),
      section: 'revenue',
      icon: 'payments',
      value: figureText('money', revenue?.revenueRial.value ?? null, writing),
      caption:
        revenue &&
        t(
          `${count(revenue.activeSubs.value)} اشتراک فعال`,
          `${count(revenue.activeSubs.value)} active subscriptions`,
          `${count(revenue.activeSubs.value)} اشتراكات نشطة`,
        ),
      change: revenue?.window.sufficient ? revenue.revenueRial : undefined,
    },
    {
      title: t('نسبت سریع رشد', 'Growth quick ratio', 'نسبة النمو السريعة'),
      section: 'growth',
      icon: 'speed',
      value: figureText('ratio', lifecycle?.quickRatio ?? null, writing),
      caption:
        lifecycle &&
        t(
          `${count(lifecycle.churned.value)} کاربر ریختند`,
          `${count(lifecycle.churned.value)} users churned`,
          `فُقد ${count(lifecycle.churned.value)} مستخدمين`,
        ),
    },
    {
      title: t('کاربران هزینه ثبت کردند', 'Expenses users recorded', 'المصروفات التي سجلها المستخدمون'),
      section: 'features',
      icon: 'account_balance_wallet',
      value: figureText('money', hasMoney ? activity.expenseRial.value : null, writing),
      caption: !activity
        ? undefined
        : hasMoney
          ? t(
              `${count(activity.transactions.value)} تراکنش`,
              `${count(activity.transactions.value)} transactions`,
              `${count(activity.transactions.value)} معاملات`,
            )
          : t('آمار مالی هنوز جمع نشده', 'Money data is not collected yet', 'لم تُجمع البيانات المالية بعد'),
      change: hasMoney && activity.window.sufficient ? activity.expenseRial : undefined,
    },
    {
      title: t('تیکت در صف است', 'Tickets in the queue', 'تذاكر في الانتظار'),
      section: 'service',
      icon: 'support_agent',
      value: figureText('count', support?.backlog ?? null, writing),
      caption:
        support &&
        (support.unanswered < 1
          ? support.backlog < 1
            ? t('صف خالی است', 'The queue is clear', 'الطابور فارغ')
            : t('به همه پاسخ داده شده', 'All have had a reply', 'تلقّت كلها ردًا')
          : t(
              `${count(support.unanswered)} تا هنوز بی‌پاسخ`,
              `${count(support.unanswered)} still unanswered`,
              `${count(support.unanswered)} بلا رد حتى الآن`,
            )),
    },
    {
      title: t('دعوت تأیید شد', 'Invites qualified', 'دعوات مؤهلة'),
      section: 'service',
      icon: 'share',
      value: figureText('count', referral?.qualified.value ?? null, writing),
      caption: referral && t(`ضریب k برابر ${factor}`, `k-factor ${factor}`, `معامل k يساوي ${factor}`),
      change: referral?.window.sufficient ? referral.qualified : undefined,
    },
    {
      title: t('کاربر در خطر ریزش', 'Users at risk', 'مستخدمون معرضون للفقد'),
      section: 'audience',
      icon: 'groups',
      value: figureText('count', lifecycle?.atRisk ?? null, writing),
      caption:
        lifecycle &&
        t(
          `${count(lifecycle.activeNow)} نفر در ۷ روز گذشته فعال بودند`,
          `${count(lifecycle.activeNow)} people were active in the last 7 days`,
          `${count(lifecycle.activeNow)} أشخاص كانوا نشطين خلال آخر ٧ أيام`,
        ),
    },
  ];
  // The section is taken out of each tile before the rest is spread into FigureTile, and it comes
  // back as the press handler and the tone. Titles serve as keys because two tiles lead to the
  // same service section, so the section wouldn't be unique.
  return (
    <section>
      <SectionHeading
        detail={t(
          'مهم‌ترین عدد هر بخش؛ برای جزئیات، روی کاشی بزن',
          'The headline number of each area — tap a tile for the detail',
          'الرقم الأبرز لكل مجال — اضغط على البطاقة للتفاصيل',
        )}
        title={t('بقیه‌ی حوزه‌ها', 'The other areas', 'المجالات الأخرى')}
      />
      <TileGrid>
        {tiles.map(({ section, ...tile }) => (
          <FigureTile {...tile} key={tile.title} onPress={() => onSection(section)} tone={sections[section].tone} />
        ))}
      </TileGrid>
    </section>
  );
}
