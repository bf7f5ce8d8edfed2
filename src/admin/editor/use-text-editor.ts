import { useEffect, useState, useSyncExternalStore } from 'react';
import { followTable } from '#core/live/server-snapshot.ts';
import { changeAddress, onBack, popRoute, usePage } from '#core/navigation/index.ts';
import { whenReachable } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { TextEditor, type Written } from './logic/text-editor.ts';

export const useEditorState = <R extends { readonly id: string }>(editor: TextEditor<R>) =>
  useSyncExternalStore(editor.listen, () => editor.state);

/** One for each page that is opened, also where two are open for the same text. */
export function useTextEditor<R extends { readonly id: string }>(kind: Written<R>, id: string | undefined) {
  const [editor] = useState(() => new TextEditor(kind, appStore().get(kvStoreProvider), id));
  const state = useEditorState(editor);
  const isHeld = state.isOut && state.hasChanges;
  useEffect(() => (isHeld ? onBack(askToLeave) : undefined), [isHeld]);
  const { table } = kind;
  useEffect(() => {
    editor.isOpen = true;
    // Nobody told a page that was covered meanwhile.
    void editor.follow();
    const stops = [
      followTable(appStore(), table, () => void editor.follow()),
      whenReachable(appStore(), () => editor.resume()),
    ];
    return () => {
      editor.isOpen = false;
      for (const stop of stops) stop();
    };
  }, [editor, table]);
  // A text that is new on the server has an address of its own from then on.
  const { id: pageId, location, params } = usePage();
  const recordId = state.record?.id;
  useEffect(() => {
    if (params.id && recordId && params.id !== recordId)
      changeAddress(pageId, location.replace(/[^/]+$/, encodeURIComponent(recordId)));
  }, [pageId, location, params.id, recordId]);
  return { editor, state };
}

/** What is not out yet is saved by itself, also after the page was left. */
function askToLeave(): true {
  const question = showConfirmSheet({
    title: tr('تغییرات منتشر نشده‌اند', 'Changes aren’t published', 'التغييرات لم تُنشر'),
    message: tr(
      'تغییراتت در این متن هنوز اعمال نشده. یک نسخه روی همین دستگاه نگه داشته می‌شود.',
      'Your edits to this text aren’t applied yet. A copy stays on this device.',
      'لم تُطبَّق تعديلاتك على هذا النص بعد. تبقى نسخة على هذا الجهاز.',
    ),
    confirmLabel: tr('خروج', 'Leave', 'المغادرة'),
    cancelLabel: tr('ماندن', 'Stay', 'البقاء'),
  });
  void question.then((leaves) => leaves && popRoute());
  return true;
}
