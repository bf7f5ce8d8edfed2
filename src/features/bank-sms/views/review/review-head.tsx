// What stands above the messages: what still needs a look, the usual categories, and what the chosen ones come to.
import { useAtomValue } from 'jotai';
import { expenseMiscCategoryId, incomeMiscCategoryId, isCopyOf } from '#core/model/misc-category.ts';
import { usePlainMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { CategoryField, categoriesByIdProvider } from '#features/categories/index.ts';
import type { Direction } from '../../logic/message.ts';
import type { Review } from './review-state.ts';

/** What still needs a look: transfers to confirm, and what goes where nobody finds it. */
export function ReviewNotices({ review: { transfers, selected, categoryOf } }: { review: Review }) {
  const t = useTexts();
  const categories = useAtomValue(categoriesByIdProvider);
  const isMisc = (id: string | null): boolean => {
    const category = categories.get(id ?? '');
    if (!category) return false;
    return (
      [expenseMiscCategoryId, incomeMiscCategoryId].some((misc) => isCopyOf(category, misc)) ||
      isMisc(category.parentId)
    );
  };
  const miscCount = selected.filter((message) => isMisc(categoryOf(message))).length;
  const transferCount = transfers.length;
  if (miscCount + transferCount === 0) return null;
  return (
    <div className="flex flex-col gap-6 rounded-12 bg-info-soft p-12 text-caption" id="sms-review-summary">
      {transferCount > 0 && (
        <p className="flex items-center gap-8">
          <Icon className="text-info" name="swap_horiz" size={18} />
          {t(
            `${transferCount} انتقال ثبت نشده — پایین تأییدشون کن`,
            transferCount === 1
              ? '1 transfer not recorded — confirm it below'
              : `${transferCount} transfers not recorded — confirm them below`,
            `${transferCount} تحويلات غير مسجّلة — أكّدها أدناه`,
          )}
        </p>
      )}
      {miscCount > 0 && (
        <div className="flex flex-wrap items-center gap-8">
          <Icon className="text-info" name="auto_fix_high" size={18} />
          <span className="min-w-0 grow">
            {t(
              `${miscCount} تراکنش توی «متفرقه» می‌ره`,
              miscCount === 1 ? '1 transaction will go to “Misc”' : `${miscCount} transactions will go to “Misc”`,
              `إلى «متفرقات»: ${miscCount} معاملات`,
            )}
          </span>
          <AppButton
            id="sms-review-tidy"
            label={t('۲ دقیقه مرتب‌سازی', '2-minute tidy-up', 'ترتيب في دقيقتين')}
            onPress={() => void pushRoute('/app/transactions/tidy')}
            size="xs"
            variant="light"
          />
        </div>
      )}
    </div>
  );
}

export function ReviewChoices({ review }: { review: Review }) {
  const t = useTexts();
  const money = usePlainMoney();
  const { shown, selected, select, usualOf, setUsual } = review;
  const isAll = selected.length === shown.length;
  const totalOf = (direction: Direction) =>
    selected.filter((message) => message.direction === direction).reduce((sum, { amount }) => sum + amount, 0);
  const [expense, income] = [totalOf('hazine'), totalOf('daramad')];
  return (
    <>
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
      <div className="flex flex-wrap items-center gap-8">
        <span aria-live="polite" className="text-body font-bold">
          {t(`${selected.length} انتخاب‌شده`, `${selected.length} selected`, `${selected.length} محدد`)}
        </span>
        {income > 0 && <StatusChip label={money.ofRials(income, { signed: true })} variant="success" />}
        {expense > 0 && <StatusChip label={money.ofRials(-expense, { signed: true })} variant="danger" />}
        <span className="ms-auto">
          <AppButton
            label={
              isAll ? t('لغو انتخاب', 'Deselect all', 'إلغاء التحديد') : t('انتخاب همه', 'Select all', 'تحديد الكل')
            }
            onPress={() => select(shown, !isAll)}
            size="sm"
            variant="ghost"
          />
        </span>
      </div>
    </>
  );
}
