// What stands around the messages: what still needs a look, what the chosen ones come to, and the usual categories.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { expenseMiscCategoryId, incomeMiscCategoryId, isCopyOf } from '#core/model/misc-category.ts';
import { usePlainMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { CategoryField, categoriesByIdProvider } from '#features/categories/index.ts';
import type { Direction } from '../../logic/message.ts';
import type { Review } from './review-state.ts';

/** Transfers wait for a word of their own. */
export function TransferNotice({ review: { transfers } }: { review: Review }) {
  // These pairs are not part of shown, so the ticks and the record button of the list don't reach
  // them. Each one is confirmed on its own card, which ReviewList puts right below this notice.
  const t = useTexts();
  const count = transfers.length;
  return (
    count > 0 && (
      <Notice icon="swap_horiz">
        {t(
          `${count} انتقال ثبت نشده — پایین تأییدشون کن`,
          count === 1
            ? '1 transfer not recorded — confirm it below'
            : `${count} transfers not recorded — confirm them below`,
          `${count} تحويلات غير مسجّلة — أكّدها أدناه`,
        )}
      </Notice>
    )
  );
}

/** Why some are not ticked like the others. */
export function UnsureNotice({ review: { unsure } }: { review: Review }) {
  // The list is only filled for messages from the inbox; for pasted ones it is empty and the
  // notice stays away. A message leaves it as soon as it is ticked, so the number goes down while
  // the person works through the list.
  const t = useTexts();
  const count = unsure.length;
  return (
    count > 0 && (
      <Notice icon="help_outline">
        {t(
          `${count} پیامک تیک نخورده، چون مطمئن نیستیم پولی جابه‌جا شده باشد. اگر می‌شناسی‌اش، تیک بزن.`,
          `${count} messages are not ticked, as we aren’t sure that money moved. Tick what you recognise.`,
          `بقيت ${count} رسائل بلا تحديد، لأننا لسنا متأكدين من انتقال أي مال. حدّد ما تعرفه منها.`,
        )}
      </Notice>
    )
  );
}

const Notice = ({ icon, children }: { icon: IconName; children: ReactNode }) => (
  <p className="flex items-center gap-8 rounded-12 bg-info-soft p-12 text-caption">
    <Icon className="shrink-0 text-info" name={icon} size={18} />
    <span>{children}</span>
  </p>
);

/** How many are chosen, and what they come to. */
export function ReviewTotals({ review }: { review: Review }) {
  const t = useTexts();
  const money = usePlainMoney();
  const { shown, selected, select } = review;
  // Comparing lengths is enough, as selected is a filtered part of shown. If both were empty this
  // would be true as well, but ReviewList renders the totals only when something is shown. The
  // button then selects or deselects everything by passing the opposite of this value.
  const isAll = selected.length === shown.length;
  // Adds up the ticked messages of one direction, in rials, and gives 0 when there are none. Two
  // expenses of 200,000 and 50,000 come to 250,000.
  const totalOf = (direction: Direction) =>
    selected.filter((message) => message.direction === direction).reduce((sum, { amount }) => sum + amount, 0);
  // Both sums are kept positive, and the expense gets its minus only where its chip is made. A sum
  // of 0 shows no chip, so a selection of expenses alone has just the one.
  const [expense, income] = [totalOf('hazine'), totalOf('daramad')];
  return (
    <div className="flex flex-wrap items-center gap-8">
      <span aria-live="polite" className="text-body font-bold">
        {t(`${selected.length} انتخاب‌شده`, `${selected.length} selected`, `${selected.length} محدد`)}
      </span>
      {income > 0 && <StatusChip label={money.ofRials(income, { signed: true })} variant="success" />}
      {expense > 0 && <StatusChip label={money.ofRials(-expense, { signed: true })} variant="danger" />}
      <span className="ms-auto">
        <AppButton
          label={isAll ? t('لغو انتخاب', 'Deselect all', 'إلغاء التحديد') : t('انتخاب همه', 'Select all', 'تحديد الكل')}
          onPress={() => select(shown, !isAll)}
          size="sm"
          variant="ghost"
        />
      </span>
    </div>
  );
}

interface ReviewSettingsProps {
  review: Review;
  /** Of some account, as the switches in here say. */
  setsBalance: boolean;
  children: ReactNode;
}

/** What most people leave as it is: it opens at a touch, and the payments stand before it. */
export function ReviewSettings({ review, setsBalance, children }: ReviewSettingsProps) {
  const t = useTexts();
  const categories = useAtomValue(categoriesByIdProvider);
  // A usual category counts only where categoryOf finds no sure one for the message. Changing it
  // in the fields below moves all the undecided messages of that direction at once and leaves the
  // others alone.
  const { selected, categoryOf, usualOf, setUsual } = review;
  // Climbs from a category through its parents until one is a copy of either misc category. A
  // child of a child of “Misc” therefore counts too. The climb ends with false at an id that has
  // no category in the map, which also covers a message without a category.
  const isMisc = (id: string | null): boolean => {
    const category = categories.get(id ?? '');
    if (!category) return false;
    return (
      [expenseMiscCategoryId, incomeMiscCategoryId].some((misc) => isCopyOf(category, misc)) ||
      isMisc(category.parentId)
    );
  };
  // Looks at ticked messages only, with the category they would get now. Of 5 ticked ones, 2 with
  // a sure category elsewhere and 3 falling back to a misc default give 3. Both the note and the
  // tidy-up button depend on it, so they vanish together once a better default is picked.
  const miscCount = selected.filter((message) => isMisc(categoryOf(message))).length;
  // Each note is either a text or false. The false ones are dropped before joining, and if nothing
  // remains the empty text becomes undefined, so the section gets no subtitle.
  const notes = [
    miscCount > 0 &&
      t(
        `${miscCount} تراکنش توی «متفرقه» می‌ره`,
        miscCount === 1 ? '1 transaction will go to “Misc”' : `${miscCount} transactions will go to “Misc”`,
        `${miscCount} معاملات ستذهب إلى «متفرقة»`,
      ),
    setsBalance && t('موجودی از آخرین پیامک', 'Balance from the latest SMS', 'الرصيد من آخر رسالة'),
  ];
  return (
    <CollapsibleSection
      icon="tune"
      subtitle={notes.filter(Boolean).join(' • ') || undefined}
      title={t('دسته‌ها و موجودی', 'Categories and balances', 'الفئات والأرصدة')}
    >
      <div className="flex flex-col gap-12">
        <CategoryField
          label={t('دسته‌ی پیش‌فرض هزینه‌ها', 'Default expense category', 'فئة المصروفات الافتراضية')}
          onChanged={(id) => setUsual('hazine', id)}
          type="hazine"
          value={usualOf('hazine')}
        />
        <CategoryField
          label={t('دسته‌ی پیش‌فرض درآمدها', 'Default income category', 'فئة الدخل الافتراضية')}
          onChanged={(id) => setUsual('daramad', id)}
          type="daramad"
          value={usualOf('daramad')}
        />
        {miscCount > 0 && (
          <AppButton
            icon="auto_fix_high"
            id="sms-review-tidy"
            label={t('۲ دقیقه مرتب‌سازی', '2-minute tidy-up', 'ترتيب في دقيقتين')}
            onPress={() => void pushRoute('/app/transactions/tidy')}
            size="sm"
            variant="light"
          />
        )}
        {children}
      </div>
    </CollapsibleSection>
  );
}
