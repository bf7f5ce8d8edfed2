// What the assistant noted about the person in earlier conversations.
import { useEffect, useState } from 'react';
import { docOf, textOf } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { words } from '#core/model/words.ts';
import { useServerText } from '#core/money/index.ts';
import { accepted, apiClientProvider, guardApiCall, post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';

/**
 * Lists the notes the server keeps and lets the person delete one of them or the whole list.
 * Opening the sheet mounts a component that fetches the notes, and its state goes from undefined
 * while loading to an array or to 'failed'. Both kinds of deletion run through one helper, which
 * marks an id as busy, posts the request and takes rows out only after the server accepted it. The
 * list is not fetched again after a deletion, so what is shown relies on that local change.
 */
interface Note {
  readonly id: string;
  readonly content: string;
  /** Not something the person said about themselves, but a question that was asked. */
  readonly isQuestion: boolean;
}

/**
 * The notes may come as a bare array or as a document that holds them under data. Only the kind
 * 'trace' makes a note a question; any other kind, a missing one included, counts as something the
 * person told.
 */
const readNotes = (answer: unknown): readonly Note[] =>
  listOf(Array.isArray(answer) ? answer : docOf(answer).data, ({ id, content, kind }) => ({
    id: textOf(id),
    content: textOf(content),
    isQuestion: kind === 'trace',
  }));

const path = '/assistant/memory/facts';
const fetchNotes = () => guardApiCall(readNotes, () => appStore().get(apiClientProvider).get(path));

/**
 * The argument is the tail of the path and goes in as it is: 'delete-all' posts to
 * /assistant/memory/facts/delete-all. An id therefore has to be encoded by the caller. Both
 * outcomes are told by a toast here, so the caller needs the returned flag only to decide what
 * happens to the list.
 */
async function remove(what: string): Promise<boolean> {
  const { ok } = await post(accepted, `${path}/${what}`);
  const title = ok
    ? tr('پاک شد', 'Deleted', 'تم الحذف')
    : tr('پاک نشد؛ دوباره امتحان کن', 'Couldn’t delete; try again', 'تعذّر الحذف؛ حاول مجددًا');
  showToast({ kind: ok ? 'success' : 'danger', title });
  return ok;
}

export const showMemory = () => showAppSheet(() => <MemorySheet />);

function MemorySheet() {
  const t = useTexts();
  const read = useServerText();
  // An empty array is a result of its own, apart from undefined and 'failed', and shows the hint
  // on how to have something noted.
  const [notes, setNotes] = useState<readonly Note[] | 'failed'>();
  // Ids with a request under way. As a set it lets several rows be deleted at the same time, each
  // with its own spinner; 'all' stands in it for the whole list.
  const [deleting, setDeleting] = useState<ReadonlySet<string>>(new Set());
  useEffect(() => {
    // Runs on mount only, so after a failure the sheet has to be opened again to get another try.
    void fetchNotes().then((answer) => setNotes(answer.ok ? answer.value : 'failed'));
  }, []);
  const isClearing = deleting.has('all');
  // The id is what gets marked and taken out of the list, the request is what gets posted; they
  // differ, as 'all' goes with 'delete-all'.
  const drop = async (id: string, request: string) => {
    // A new set is needed because React compares state by identity. Building it from the held one
    // keeps the ids of deletions that overlap with this one.
    setDeleting((held) => new Set(held).add(id));
    const isGone = await remove(request);
    setDeleting((held) => new Set([...held].filter((other) => other !== id)));
    if (!isGone) return;
    // With 'all' no note passes the test and the list becomes empty; with the id b, the notes a,
    // b, c become a, c. Working on the list as it stands after the wait keeps two overlapping
    // deletions from bringing back each other's rows.
    setNotes((held) => (Array.isArray(held) ? held.filter((note: Note) => id !== 'all' && note.id !== id) : held));
  };
  const clear = async () => {
    const isSure = await showConfirmSheet({
      title: t('پاک کردن همه‌چیز', 'Delete everything', 'حذف كل شيء'),
      message: t(
        'همه‌ی این یادداشت‌ها پاک می‌شوند. این کار برنمی‌گردد.',
        'All of these notes will be deleted. This cannot be undone.',
        'ستُحذف كل هذه الملاحظات. لا يمكن التراجع عن هذا.',
      ),
      confirmLabel: t('پاک کردن همه', 'Delete all', 'حذف الكل'),
      destructive: true,
    });
    // Only the deletion of everything asks first; a single row is deleted on its press.
    if (isSure) await drop('all', 'delete-all');
  };
  const line = (text: string) => <p className="px-8 py-28 text-center text-text-muted">{text}</p>;
  return (
    <AppSheetFrame title={t('چیزهایی که یادم هست', 'What I remember', 'ما أتذكره')}>
      {notes === undefined && (
        <div className="flex justify-center py-40">
          <BusySpinner size={22} />
        </div>
      )}
      {notes === 'failed' && line(t('فهرست خوانده نشد', 'Couldn’t load the list', 'تعذّرت قراءة القائمة'))}
      {Array.isArray(notes) &&
        notes.length === 0 &&
        line(
          t(
            'هنوز چیزی یادداشت نکرده‌ام. بگو «یادت باشد …» تا یادم بماند و اینجا بیاید.',
            'Nothing noted yet. Say “Remember that …” and I keep it here.',
            'لم أدوّن شيئًا بعد. قل «تذكر أن …» لأحتفظ به هنا.',
          ),
        )}
      {Array.isArray(notes) && notes.length > 0 && (
        <div className="flex flex-col gap-8">
          <p className="text-body-small leading-[1.7] text-text-secondary">
            {t(
              'این‌ها را خودت گفته‌ای و دستیار نگهشان داشته تا هر بار از صفر شروع نکند. هر کدام را خواستی پاک کن.',
              'You told the assistant these, and it kept them so it doesn’t start from scratch each time. Delete any of them.',
              'أنت من ذكر هذه الأمور، واحتفظ بها المساعد كي لا يبدأ من الصفر كل مرة. يمكنك حذف أي منها.',
            )}
          </p>
          <div className="self-end">
            <AppButton
              icon="delete_sweep"
              label={t('پاک کردن همه', 'Delete all', 'حذف الكل')}
              loading={isClearing}
              onPress={() => void clear()}
              size="sm"
              variant="light"
            />
          </div>
          {notes.map(({ id, content, isQuestion }: Note) => (
            <div className="flex items-center gap-6 rounded-12 border border-divider bg-surface-muted ps-14" key={id}>
              <div className="flex min-w-0 grow flex-col items-start gap-4 py-10">
                {isQuestion && <StatusChip label={t('سؤال‌های قبلی', 'Previous questions', 'الأسئلة السابقة')} />}
                <p className="leading-[1.7] wrap-anywhere">{read(content)}</p>
              </div>
              {deleting.has(id) ? (
                <span className="p-12">
                  <BusySpinner size={16} />
                </span>
              ) : (
                <IconActionButton
                  icon="delete_outline"
                  label={t(...words.delete)}
                  onPress={() => void drop(id, `delete/${encodeURIComponent(id)}`)}
                />
              )}
            </div>
          ))}
        </div>
      )}
    </AppSheetFrame>
  );
}
