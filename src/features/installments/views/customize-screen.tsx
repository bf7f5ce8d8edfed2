// Where a person chooses what the pages of installments show, and in which order.
import { useAtomValue } from 'jotai';
import { Fragment, type ReactNode } from 'react';
import { askForNotifications } from '#core/live/phone-notifications.ts';
import type { AghsatFeature, AghsatPageSection } from '#core/model/enums/installments.ts';
import { simpleAghsatFeatures } from '#core/model/enums/installments.ts';
import { equal } from '#core/model/equal.ts';
import type { Texts } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { AppSwitch } from '#core/ui/fields/switch-row.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { ReorderableList } from '#core/ui/lists/reorderable-list.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { isFeatureOn, usualPagePrefs, withFeature } from '../logic/page-prefs.ts';
import { customizeTitle, pressureTitle } from '../logic/texts.ts';
import { unitName } from '../logic/units.ts';
import { changePagePrefs, installmentPagePrefsProvider } from '../store/page-prefs.ts';
import { openUnitsSheet } from './open.tsx';

/**
 * Lets a person set what the installment pages show, in which order and in which view mode. Two
 * tables describe the page sections and the optional cards; PageOrder and CustomizeScreen turn
 * them into rows that share DescribedRow and FeatureSwitch. The parts pass no state to each other:
 * each reads the stored page preferences and writes through changePagePrefs, so a change in one
 * shows in the others. Changes take effect as they are made, without a save step.
 */
interface Described {
  readonly icon: IconName;
  /**
   * The texts are functions because the tables are built once, when the module loads. Called
   * during a render, they follow the language in use at that moment.
   */
  readonly title: (t: Texts) => string;
  readonly description: (t: Texts) => string;
}

/**
 * The Record type asks for an entry for every page section, so a new section does not compile
 * until it is described here. An entry without a feature, such as tips, can be moved but not
 * switched off.
 */
const sections: Readonly<Record<AghsatPageSection, Described & { readonly feature?: AghsatFeature }>> = {
  tips: {
    icon: 'tips_and_updates',
    title: (t) => t('نکته‌ها', 'Tips', 'النصائح'),
    description: (t) =>
      t(
        'کسری موجودی، ماه سنگین و فشار اقساط',
        'Low balance, heavy months and pressure',
        'نقص الرصيد والشهر الثقيل والضغط',
      ),
  },
  upcoming: {
    icon: 'view_carousel',
    title: (t) => t('سررسیدهای پیش‌رو', 'Upcoming due dates', 'الاستحقاقات القادمة'),
    // The number of loans is only told here and not applied, so this text has to follow if that
    // rule changes.
    description: (t) =>
      t('وقتی بیش از ۴ وام باز داری', 'When you have more than 4 open loans', 'عندما يكون لديك أكثر من ٤ قروض مفتوحة'),
    feature: 'upcoming',
  },
  tools: {
    icon: 'calculate',
    title: (t) => t('ابزارها', 'Tools', 'الأدوات'),
    description: (t) =>
      t(
        'ماشین‌حساب سود و شبیه‌ساز وام تازه',
        'Rate calculator and new-loan simulator',
        'حاسبة الفائدة ومحاكي القرض الجديد',
      ),
    feature: 'tools',
  },
};

/**
 * The order here is the order on the screen. Being a list and not a Record, it raises no type
 * error when a feature is left out. The features of page sections, 'upcoming' and 'tools', are
 * absent because their switches stand in the page order above.
 */
const cards: readonly (Described & { readonly feature: AghsatFeature })[] = [
  {
    feature: 'freedom',
    icon: 'flag',
    title: (t) => t('روز آزادی', 'Freedom day', 'يوم التحرر'),
    description: (t) =>
      t(
        'تاریخ آخرین قسط و مسیر ۲۵، ۵۰ و ۷۵ درصد',
        'Last installment date and the 25, 50 and 75% track',
        'تاريخ آخر قسط ومسار ٢٥ و٥٠ و٧٥٪',
      ),
  },
  {
    feature: 'gold',
    icon: 'workspace_premium',
    // While this feature is on, CustomizeScreen puts the card for choosing units right below this
    // row.
    title: (t) => t('بدهی به طلا', 'Debt in gold', 'الدين بالذهب'),
    description: (t) =>
      t(
        'بدهی‌ات به طلا، دلار، تتر یا سکه',
        'Your debt in gold, dollars, tether or gold coins',
        'دينك بالذهب أو الدولار أو التيثر أو المسكوكات الذهبية',
      ),
  },
  {
    feature: 'pressure',
    icon: 'speed',
    title: pressureTitle,
    description: (t) =>
      t(
        'سهم قسط‌ها از درآمدت، وقتی زیاد شود',
        'Installments’ share of your income, when it gets high',
        'حصة الأقساط من دخلك عندما ترتفع',
      ),
  },
  {
    feature: 'heavyMonth',
    icon: 'trending_up',
    title: (t) => t('ماه سنگین', 'Heavy month', 'الشهر الثقيل'),
    description: (t) =>
      t(
        'ماهی که قسط و چکش بیشتر است را زودتر خبر می‌دهد',
        'Warns you early about a month with more installments and cheques',
        'ينبهك مبكرًا بشهر فيه أقساط وشيكات أكثر',
      ),
  },
  {
    feature: 'milestones',
    icon: 'emoji_events',
    title: (t) => t('جشن نقطه‌های عطف', 'Milestone celebrations', 'الاحتفال بالمحطات'),
    description: (t) =>
      t('وقتی به ۲۵، ۵۰ و ۷۵ درصد می‌رسی', 'When you reach 25, 50 and 75%', 'عند وصولك إلى ٢٥ و٥٠ و٧٥٪'),
  },
  {
    feature: 'dueReminders',
    icon: 'notifications_active',
    title: (t) => t('یادآور روز سررسید', 'Due-day reminder', 'تذكير يوم الاستحقاق'),
    // The hour is part of the text only; nothing in this table schedules the reminder. Switching
    // it on also asks for notifications, which FeatureSwitch does by the name of the feature.
    description: (t) =>
      t(
        'اعلان روی همین گوشی، ساعت ۹ صبح روز سررسید',
        'A notification on this phone at 9am on the due day',
        'إشعار على هذا الهاتف الساعة ٩ صباحًا يوم الاستحقاق',
      ),
  },
];

/**
 * Takes the place of a row's description while the row is dimmed, so the reason is told in words
 * and not by the fading alone.
 */
const hiddenText = (t: Texts) => t('در حالت ساده پنهان است', 'Hidden in simple mode', 'مخفي في الوضع البسيط');

export function CustomizeScreen() {
  const t = useTexts();
  // Decides the dimming of the cards, the presence of the units card and whether resetting is
  // possible. The reset button compares with equal and not by identity, because updates such as
  // those of ViewMode build a new object even when no value differs.
  const prefs = useAtomValue(installmentPagePrefsProvider);
  // Replaces everything held, the view mode, the page order and the units included, and not just
  // the switches of the cards. It asks no question first, and the toast offers no way back. The
  // toast appears at once, without waiting for the change to finish.
  const reset = () => {
    void changePagePrefs(() => usualPagePrefs);
    showToast({
      kind: 'success',
      icon: 'restart_alt',
      title: t('تنظیمات اقساط به حالت پیش‌فرض برگشت', 'Installment settings were reset', 'تمت استعادة إعدادات الأقساط'),
    });
  };
  return (
    <AppPinnedHeaderPage fallbackRoute="/app/aghsat" title={customizeTitle(t)}>
      <div className="flex flex-col gap-16">
        <ViewMode />
        <PageOrder />
        <TitledCard icon="tune" title={t('کارت‌ها و خبرها', 'Cards and alerts', 'البطاقات والتنبيهات')}>
          <div className="flex flex-col gap-16">
            {cards.map((card) => (
              <Fragment key={card.feature}>
                <DescribedRow {...card} isDimmed={prefs.simple && !simpleAghsatFeatures.includes(card.feature)}>
                  <FeatureSwitch feature={card.feature} label={card.title(t)} />
                </DescribedRow>
                {card.feature === 'gold' && isFeatureOn(prefs, 'gold') && <ComparisonUnits />}
              </Fragment>
            ))}
          </div>
        </TitledCard>
        <AppButton
          disabled={equal(prefs, usualPagePrefs)}
          fullWidth
          icon="restart_alt"
          label={t('بازگردانی به پیش‌فرض', 'Reset to defaults', 'استعادة الافتراضي')}
          onPress={reset}
          variant="outline"
        />
      </div>
    </AppPinnedHeaderPage>
  );
}

/**
 * Changes only the simple flag. Switches, order and units keep their values meanwhile, so going
 * back to the full view brings back the same choices.
 */
function ViewMode() {
  const t = useTexts();
  const { simple } = useAtomValue(installmentPagePrefsProvider);
  // Built inside the component, unlike the tables above, so its texts can be plain strings in the
  // current language. Each card carries the flag value it stands for, and the one equal to the
  // stored flag is shown as selected.
  const modes = [
    {
      isSimple: false,
      title: t('کامل', 'Full', 'كامل'),
      description: t(
        'همه‌ی کارت‌ها و تحلیل‌ها؛ هر کدام را پایین‌تر می‌توانی خاموش کنی.',
        'All cards and analyses; switch any of them off below.',
        'كل البطاقات والتحليلات؛ يمكنك إيقاف أي منها أدناه.',
      ),
    },
    {
      isSimple: true,
      title: t('ساده', 'Simple', 'بسيط'),
      description: t(
        'فقط مانده، قسط بعدی و پرداخت. تحلیل‌ها و نکته‌های اضافه پنهان می‌شوند.',
        'Just the balance, the next installment and paying. Analyses and extra tips are hidden.',
        'فقط المتبقي والقسط التالي والدفع. تُخفى التحليلات والنصائح الإضافية.',
      ),
    },
  ];
  return (
    <TitledCard icon="dashboard_customize" title={t('حالت نمایش', 'View mode', 'وضع العرض')}>
      <div className="flex flex-col gap-8">
        {modes.map(({ isSimple, title, description }) => (
          <AppCard
            key={title}
            label={title}
            onPress={() => void changePagePrefs((held) => ({ ...held, simple: isSimple }))}
            padding="p-12"
            raised={false}
            selected={simple === isSimple}
            variant={simple === isSimple ? 'primary' : 'surface'}
          >
            <p className="text-body font-bold">{title}</p>
            <p className="text-caption text-text-secondary">{description}</p>
          </AppCard>
        ))}
      </div>
    </TitledCard>
  );
}

/**
 * Lists exactly the sections named in the stored order, in that order. The ids are wrapped in
 * objects for the list and unwrapped again when it reports a move, which then replaces the whole
 * order at once. The result of that change is handed back to the list, while other changes here
 * drop theirs.
 */
function PageOrder() {
  const t = useTexts();
  const { order, simple } = useAtomValue(installmentPagePrefsProvider);
  return (
    <TitledCard
      icon="swap_vert"
      subtitle={t(
        'با کشیدن جابه‌جا کن. خلاصه‌ی بالای صفحه و فهرست وام‌ها سر جایشان می‌مانند.',
        'Drag to reorder. The summary on top and the loan list stay in place.',
        'اسحب لإعادة الترتيب. يبقى الملخص في الأعلى وقائمة القروض في مكانهما.',
      )}
      title={t('ترتیب صفحه', 'Page order', 'ترتيب الصفحة')}
    >
      <ReorderableList
        items={order.map((id) => ({ id }))}
        nameOf={({ id }) => sections[id].title(t)}
        onReordered={(moved) => changePagePrefs((held) => ({ ...held, order: moved.map(({ id }) => id) }))}
      >
        {({ id }, handle) => {
          // Takes the feature out so that only the icon and texts are passed on to the row. It
          // then decides two things: a section with a feature gets a switch and is dimmed in the
          // simple mode, while one without says that it is always on and is never dimmed. The
          // cards below go by simpleAghsatFeatures instead.
          const { feature, ...section } = sections[id];
          return (
            <DescribedRow {...section} isDimmed={simple && feature !== undefined} start={handle}>
              {feature ? (
                <FeatureSwitch feature={feature} label={section.title(t)} />
              ) : (
                <span className="text-caption font-bold text-text-secondary">
                  {t('همیشه روشن', 'Always on', 'مفعّل دائمًا')}
                </span>
              )}
            </DescribedRow>
          );
        }}
      </ReorderableList>
    </TitledCard>
  );
}

/**
 * A summary that opens the sheet for choosing units. It reads the same preferences the sheet
 * writes, so its count and default follow each change made there.
 */
function ComparisonUnits() {
  const t = useTexts();
  const { units, defaultUnit } = useAtomValue(installmentPagePrefsProvider);
  // One unit is necessarily the whole choice, so English then reads "1 unit" and its name, without
  // the word default; three units read "3 units, default:" and the name. The Persian and Arabic
  // texts use one form for both.
  const [count, name] = [units.length, unitName(t, defaultUnit)];
  return (
    <AppCard onPress={() => void openUnitsSheet()} padding="capped-growth px-12 py-10" raised={false} variant="soft">
      <div className="flex items-center gap-8">
        <div className="whole-words">
          <p className="text-body font-bold text-gold">{t('واحد مقایسه', 'Comparison unit', 'وحدة المقارنة')}</p>
          <p className="text-caption">
            {t(
              `${count} واحد، پیش‌فرض: ${name}`,
              count === 1 ? `1 unit: ${name}` : `${count} units, default: ${name}`,
              `${count} وحدات، الافتراضية: ${name}`,
            )}
          </p>
        </div>
        <Icon className="text-gold rtl:-scale-x-100" name="chevron_right" size={20} />
      </div>
    </AppCard>
  );
}

interface DescribedRowProps extends Described {
  /** It has no effect in the simple mode, but can be changed. */
  isDimmed: boolean;
  /**
   * Comes before the icon. PageOrder puts the drag handle here; the rows of the cards leave it
   * out.
   */
  start?: ReactNode;
  children: ReactNode;
}

/**
 * Fades only the icon and the texts. The handle and the control stand outside the faded part, so
 * they keep their full strength and still look usable, as they are.
 */
function DescribedRow({ icon, title, description, isDimmed, start, children }: DescribedRowProps) {
  const t = useTexts();
  return (
    <div className="capped-growth flex flex-wrap items-center justify-end gap-10">
      {start}
      <div className={`flex whole-words items-center gap-10 ${isDimmed ? 'opacity-60' : ''}`}>
        <Icon className="text-icon-muted" name={icon} size={20} />
        <div className="min-w-0">
          <p className="text-body font-bold">{title(t)}</p>
          <p className="text-caption text-text-secondary">{isDimmed ? hiddenText(t) : description(t)}</p>
        </div>
      </div>
      {children}
    </div>
  );
}

/**
 * Shows the stored choice as isFeatureOn reads it, so one switch serves both the sections and the
 * cards. The label is passed in because the visible title belongs to the row around it.
 */
function FeatureSwitch({ feature, label }: { feature: AghsatFeature; label: string }) {
  const prefs = useAtomValue(installmentPagePrefsProvider);
  return (
    <AppSwitch
      label={label}
      onChanged={(isOn) => {
        // Changes just this feature in the preferences held at that moment, so switches pressed in
        // quick succession do not overwrite one another.
        void changePagePrefs((held) => withFeature(held, feature, isOn));
        // Asked only when the reminder is switched on, not when it is switched off and not for
        // other features. It does not wait for the line above, which keeps the question close to
        // the press that caused it; browsers may turn down such a request when it does not follow
        // from a user's action. The switch shows the stored wish, whatever the answer.
        if (isOn && feature === 'dueReminders') void askForNotifications();
      }}
      value={isFeatureOn(prefs, feature)}
    />
  );
}
