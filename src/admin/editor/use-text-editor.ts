import { useEffect, useState, useSyncExternalStore } from 'react';
import { onBack, popRoute } from '#core/navigation/index.ts';
import { realtimeClientProvider } from '#core/network/index.ts';
import { onlineChanged } from '#core/platform/phone.ts';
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
  useEffect(
    () =>
      onlineChanged.listen((isOnline) => {
        const { isOut, saveError } = editor.state;
        if (isOnline && !isOut && saveError?.kind === 'network') void editor.save();
      }),
    [editor],
  );
  const { table } = kind;
  useEffect(
    () =>
      appStore()
        .get(realtimeClientProvider)
        .events.listen((event) => {
          if (event.kind === 'tableInvalidation' && event.tableName === table) void editor.follow();
        }),
    [editor, table],
  );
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
