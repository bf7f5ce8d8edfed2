// What the household told about itself: to put right, to delete and to add.
import { useAtom, useAtomValue } from 'jotai';
import { deleteFact, type Fact, factsProvider } from '#core/live/facts.ts';
import { addableFacts, factKindOf } from '#core/model/fact-kinds.ts';
import { words } from '#core/model/words.ts';
import { useFactTexts } from '#core/money/fact-texts.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyNotice, ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { deleteWithUndo, pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { editFact } from './fact-editor.tsx';

/**
 * Lists the saved facts with buttons to edit or delete them, and offers those not yet set for
 * adding. Adding and editing both go through the editor sheet, deletion through the undo message.
 * This id ties the deletion to the list: the same string is registered as pending and used to hide
 * the row, so both sides must build it here. Its prefix keeps fact keys apart from other ids in
 * the shared pending set.
 */
const deletionId = (key: string) => `fact:${key}`;

const offerDeletion = ({ key }: Fact) =>
  deleteWithUndo({
    ids: [deletionId(key)],
    message: tr('حذف شد', 'Deleted', 'تم الحذف'),
    // `deleteFact` tells of failure by a falsy result, which is turned into an error here;
    // returning normally would make the deletion look done.
    commit: async () => {
      if (await deleteFact(key)) return;
      throw new Error(tr('حذف نشد؛ دوباره امتحان کن', 'Couldn’t delete; try again', 'تعذّر الحذف؛ حاول مجددًا'));
    },
  });

/** Names of other things can only be taken out here, and one must stay. */
function isEditable({ key, value }: Fact): boolean {
  // A key without a known kind gives the editor nothing to choose a field by, so such a fact can
  // only be deleted.
  const kind = factKindOf(key);
  if (!kind) return false;
  // A choice with fixed options can be edited at any time. Without them the value must be a list
  // of at least two: ['A', 'B'] can lose one, while ['A'] can't, since the editor refuses an empty
  // list.
  return kind.type !== 'choice' || kind.options !== undefined || (Array.isArray(value) && value.length > 1);
}

export function FactsScreen() {
  const t = useTexts();
  const { nameOf } = useFactTexts();
  // Value and error can be present together. Facts already loaded stay on screen despite an error;
  // the error view appears only when there is nothing to show, and the skeleton only when there is
  // neither.
  const [{ value: facts, error }, renew] = useAtom(factsProvider);
  const pending = useAtomValue(pendingDeletionIdsProvider);
  // Stays undefined until facts are loaded, which keeps loading apart from an empty list. A fact
  // with a pending deletion is left out at once.
  const shown = facts?.filter(({ key }) => !pending.has(deletionId(key)));
  // Compared with `shown`, not with all facts, so a fact waiting for deletion can be added again
  // immediately; the editor's save settles that deletion before it writes. Before loading, this
  // holds every addable key, but it is drawn only once `shown` exists.
  const missing = addableFacts.filter((key) => !shown?.some((fact) => fact.key === key));
  return (
    <div className="min-h-full px-16 pb-safe-24">
      <PageTopBar title={t('اطلاعات مالی من', 'My financial info', 'معلوماتي المالية')} />
      {error && !shown && <ErrorStateView message={errorMessageOf(t, error)} onRetry={() => void renew('now')} />}
      {!error && !shown && <LoadingSkeleton padding="none" />}
      {shown && (
        <div className="flex flex-col items-start gap-12">
          <p className="text-body-small leading-[1.7] text-text-secondary">
            {t(
              'آنچه از خانه و درآمدت گفته‌ای (مثلاً حقوقت چندم می‌آید) اینجاست تا حساب‌ها دقیق‌تر باشند. هر وقت خواستی عوض یا پاکشان کن.',
              'What you told about your home and income (e.g. your payday) is kept here for sharper figures. Edit or delete it any time.',
              'ما ذكرته عن منزلك ودخلك (مثل يوم الراتب) محفوظ هنا لأرقام أدق. ويمكنك تعديله أو حذفه متى شئت.',
            )}
          </p>
          {shown.length === 0 && (
            <div className="self-center">
              <EmptyNotice title={t('هنوز چیزی ثبت نکردی', 'Nothing saved yet', 'لا شيء محفوظ بعد')} />
            </div>
          )}
          {shown.map((fact) => (
            <FactRow fact={fact} key={fact.key} />
          ))}
          {missing.length > 0 && (
            <>
              <PartHeading level={2}>{t('افزودن اطلاعات', 'Add info', 'إضافة معلومة')}</PartHeading>
              <div className="flex w-full flex-wrap gap-8">
                {missing.map((key) => (
                  <AppButton
                    icon="add"
                    key={key}
                    label={nameOf(key)}
                    onPress={() => void editFact(key)}
                    size="sm"
                    variant="outline"
                  />
                ))}
              </div>
            </>
          )}
        </div>
      )}
    </div>
  );
}

/**
 * One fact with its name, its value as text and its actions. The delete button is present on each
 * row, the edit button only where `isEditable` agrees.
 */
function FactRow({ fact }: { fact: Fact }) {
  const t = useTexts();
  const { nameOf, valueText } = useFactTexts();
  const { key, value, isTemporary } = fact;
  // Passes the current value, which the editor takes as its starting point; the add buttons call
  // the same function with the key alone.
  const edit = () => void editFact(key, value);
  return (
    <div className="flex w-full items-center rounded-16 border border-divider bg-surface ps-14 pe-4" data-fact={key}>
      <div className="flex min-w-0 grow flex-col gap-3 py-12">
        <span className="flex items-center gap-6 text-caption text-text-secondary">
          {nameOf(key)}
          {isTemporary && <StatusChip label={t('موقت', 'Temporary', 'مؤقت')} variant="primary" />}
        </span>
        <b className="wrap-anywhere">{valueText(key, value)}</b>
      </div>
      {isEditable(fact) && <IconActionButton icon="edit" label={t(...words.edit)} onPress={edit} />}
      <IconActionButton icon="delete_outline" label={t(...words.delete)} onPress={() => offerDeletion(fact)} />
    </div>
  );
}
