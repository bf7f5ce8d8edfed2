// The money of a building, for its manager: what is charged every month, the categories, and all that was paid and received.
import { useAtomValue } from 'jotai';
import type { BuildingCategory, RecurringCharge } from '#core/model/records/building.ts';
import { words } from '#core/model/words.ts';
import { KeyFigure, RecordRow } from '#core/money/index.ts';
import { useRials } from '#core/money/rials.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider, useDayText } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { iconFromKey } from '#core/ui/fields/icon-keys.ts';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { isIssuedIn } from '../../logic/charges.ts';
import { transactionText } from '../../logic/texts.ts';
import { categoriesOf, mayIn, recurringChargesOf, transactionsOf } from '../../store/buildings.ts';
import { partDeletion, transactionDeletion } from '../../store/changes.ts';
import { openCategoryForm, openRecurringForm, openShares, openTransactionForm } from '../open.tsx';
import { Section } from '../section.tsx';
import { askToIssue } from './issue-charge.ts';
import { newCategoryText, newRecurringText, newTransactionText, transactionsFailedText } from './texts.ts';
import { TransactionRow } from './transaction-row.tsx';

interface FinanceProps {
  buildingId: string;
}

/**
 * The three sections share nothing but the building's id. Each reads its own answer from the store
 * and checks permissions for itself, so a failed load of the transactions, for example, is
 * reported in that section. The one tie between them is the categories: as long as there are none,
 * neither a recurring charge nor a transaction can be added.
 */
export const Finance = ({ buildingId }: FinanceProps) => (
  <>
    <TourTarget stepKey="building.detail.finance.recurring">
      <RecurringCharges buildingId={buildingId} />
    </TourTarget>
    <TourTarget stepKey="building.detail.finance.categories">
      <Categories buildingId={buildingId} />
    </TourTarget>
    <TourTarget stepKey="building.detail.finance.transactions">
      <Transactions buildingId={buildingId} />
    </TourTarget>
  </>
);

/** Every charge belongs to a category. */
const useHasCategories = (buildingId: string) => (useAtomValue(categoriesOf(buildingId)).value?.length ?? 0) > 0;

/**
 * A hook because the label follows the language. It returns a list since rows take a list of
 * actions, and a row without permission gets an empty one instead. As edit is the only action, the
 * rows' onAction handlers open the form without looking at the key; a second action here would
 * need them to tell the two apart.
 */
const useEditAction = () => {
  const t = useTexts();
  return [{ key: 'edit', label: t(...words.edit), icon: 'edit', color: 'primary' }] as const;
};

/**
 * Hands the whole answer to Section, not just its value, together with the texts for an empty list
 * and for a failure, so that Section can tell these cases apart.
 */
function RecurringCharges({ buildingId }: FinanceProps) {
  const t = useTexts();
  const may = useAtomValue(mayIn(buildingId));
  // Also false while the categories are still loading, so the add button appears only once at
  // least one is known. It takes both this and the permission; otherwise add is false and there is
  // no button.
  const hasCategories = useHasCategories(buildingId);
  return (
    <Section
      add={
        hasCategories &&
        may('building_transaction_create') && {
          label: newRecurringText(t),
          onPress: () => void openRecurringForm(buildingId),
        }
      }
      answer={useAtomValue(recurringChargesOf(buildingId))}
      empty={{
        title: t('هنوز شارژِ دوره‌ای تعریف نشده است.', 'No recurring charge defined yet.', 'لم تُعرَّف أي رسوم دورية بعد.'),
        message: t(
          'یک‌بار تعریف کن، هر ماه با یک دکمه صادرش کن.',
          'Define it once, issue it every month with one tap.',
          'عرّفها مرة واحدة، وأصدرها كل شهر بلمسة واحدة.',
        ),
      }}
      failed={transactionsFailedText(t)}
      icon="event_repeat"
      row={(charge) => <RecurringRow buildingId={buildingId} charge={charge} key={charge.id} />}
      title={t('شارژهای دوره‌ای', 'Recurring charges', 'الرسوم الدورية')}
    />
  );
}

/**
 * The button to issue needs three things at once: the charge is active, it was not yet issued in
 * the period that today falls in, and the user may create transactions. An inactive charge keeps
 * its row, with a chip, and can still be edited or deleted. Recurring charges have no permissions
 * of their own here but follow those for transactions.
 */
function RecurringRow({ buildingId, charge }: FinanceProps & { charge: RecurringCharge }) {
  // The row is named by the title, else by the category, else by the general word for a
  // transaction. A null title is passed over but an empty one would be kept, which is why the form
  // stores null for a blank title. An empty category name is passed over too.
  const { id, title, category, mablagh, active, lastIssuedAt } = charge;
  const t = useTexts();
  const dayText = useDayText();
  const rials = useRials();
  const may = useAtomValue(mayIn(buildingId));
  const edit = useEditAction();
  // Stays empty for a charge that was never issued, and the date line then says so instead of
  // formatting a missing day.
  const issued = lastIssuedAt && dayText(lastIssuedAt);
  // Read as an atom, so the row renders again when the day changes, and the button can come back
  // in a new month without the page being reopened.
  const today = useAtomValue(todayProvider);
  return (
    <RecordRow
      action={
        active &&
        !isIssuedIn(charge, today) &&
        may('building_transaction_create') && (
          <AppButton
            icon="send"
            label={t('صدور این ماه', 'Issue this month', 'إصدار هذا الشهر')}
            onPress={() => void askToIssue(buildingId, charge)}
            size="sm"
          />
        )
      }
      actions={may('building_transaction_update') ? edit : []}
      amount={<KeyFigure of="record" text={rials(mablagh)} />}
      canDelete={may('building_transaction_delete')}
      chip={!active && <StatusChip label={t('غیرفعال', 'Inactive', 'غير مفعّل')} />}
      date={
        issued
          ? t(`آخرین صدور: ${issued}`, `Last issued: ${issued}`, `آخر إصدار: ${issued}`)
          : t('هنوز صادر نشده', 'Not issued yet', 'لم تُصدر بعد')
      }
      deletedMessage={t('شارژِ دوره‌ای حذف شد.', 'Recurring charge deleted.', 'تم حذف الرسوم الدورية.')}
      icon={<IconTile icon="event_repeat" />}
      id={id}
      name={title ?? (category?.name || transactionText(t))}
      onAction={() => void openRecurringForm(buildingId, charge)}
      onDelete={partDeletion('recurring-charge', buildingId, id)}
    />
  );
}

/**
 * Adding asks only for the permission and not for existing categories, as the other two sections
 * do: this is where the first one is made, and it unlocks their add buttons.
 */
function Categories({ buildingId }: FinanceProps) {
  const t = useTexts();
  const may = useAtomValue(mayIn(buildingId));
  return (
    <Section
      add={
        may('building_transaction_category_create') && {
          label: newCategoryText(t),
          onPress: () => void openCategoryForm(buildingId),
        }
      }
      answer={useAtomValue(categoriesOf(buildingId))}
      empty={{
        title: t('دسته‌ای ثبت نشده است.', 'No categories registered.', 'لا توجد فئات مسجلة.'),
        message: t(
          'برای ثبت تراکنش، اول یک دسته‌بندی بسازید.',
          'Create a category first so you can record transactions.',
          'أنشئ فئة أولًا لتتمكن من تسجيل المعاملات.',
        ),
      }}
      failed={t(
        'دریافت دسته‌ها ناموفق بود (نیازمند اتصال).',
        'Failed to load categories (connection required).',
        'فشل تحميل الفئات (يتطلب اتصالًا).',
      )}
      icon="category"
      row={(category) => <CategoryRow buildingId={buildingId} category={category} key={category.id} />}
      title={t('دسته‌بندی‌ها', 'Categories', 'الفئات')}
    />
  );
}

function CategoryRow({ buildingId, category }: FinanceProps & { category: BuildingCategory }) {
  const { id, name, icon, iconColor, type } = category;
  const t = useTexts();
  const may = useAtomValue(mayIn(buildingId));
  const edit = useEditAction();
  // Anything other than 'hazine' is shown as income. The flag picks both the word and the colour
  // of the chip, so the two can't disagree.
  const isExpense = type === 'hazine';
  return (
    <RecordRow
      actions={may('building_transaction_category_update') ? edit : []}
      canDelete={may('building_transaction_category_delete')}
      chip={
        <StatusChip
          label={isExpense ? t(...words.expense) : t(...words.income)}
          variant={isExpense ? 'danger' : 'success'}
        />
      }
      deletedMessage={t('دسته حذف شد', 'Category deleted', 'تم حذف الفئة')}
      icon={<IconTile color={iconColor} icon={iconFromKey(icon)} size={36} />}
      id={id}
      name={name}
      onAction={() => void openCategoryForm(buildingId, category)}
      onDelete={partDeletion('transaction-category', buildingId, id)}
    />
  );
}

/**
 * Tapping a row opens how the transaction is shared among the units, and no permission is checked
 * for that here; only adding, editing and deleting depend on one.
 */
function Transactions({ buildingId }: FinanceProps) {
  const t = useTexts();
  const may = useAtomValue(mayIn(buildingId));
  // Used twice: without categories a transaction can be neither added nor edited, since its form
  // has to name one. Deleting needs only the permission. Where that is lacking, the row gets no
  // onDelete at all, unlike the RecordRow rows above, which are told through canDelete.
  const hasCategories = useHasCategories(buildingId);
  const edit = useEditAction();
  return (
    <Section
      add={
        hasCategories &&
        may('building_transaction_create') && {
          label: newTransactionText(t),
          onPress: () => void openTransactionForm(buildingId),
        }
      }
      answer={useAtomValue(transactionsOf(buildingId))}
      empty={{
        title: t('تراکنشی ثبت نشده است.', 'No transactions registered.', 'لا توجد معاملات مسجلة.'),
        message: t(
          'هنوز تراکنشی برای این ساختمان ثبت نشده است.',
          'No transactions have been recorded for this building yet.',
          'لم تُسجَّل أي معاملات لهذا المبنى بعد.',
        ),
      }}
      failed={transactionsFailedText(t)}
      icon="receipt_long"
      row={(transaction) => (
        <TransactionRow
          actions={hasCategories && may('building_transaction_update') ? edit : []}
          key={transaction.id}
          onAction={() => void openTransactionForm(buildingId, transaction)}
          onDelete={may('building_transaction_delete') ? transactionDeletion(buildingId, transaction) : undefined}
          onPress={() => void openShares(buildingId, transaction)}
          transaction={transaction}
        />
      )}
      title={t(...words.transactions)}
    />
  );
}
