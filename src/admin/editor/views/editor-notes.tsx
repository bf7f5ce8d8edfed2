// What the writer of a text has to know before they write on: what was left on this device, and what a colleague did meanwhile.
import type { ReactNode } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import type { TextEditor } from '../logic/text-editor.ts';
import { bothStand } from '../texts.ts';
import { useEditorState } from '../use-text-editor.ts';

interface EditorNotesProps<R extends { readonly id: string }> {
  editor: TextEditor<R>;
  /** How the writer knows the text again. */
  titleOf?: (text: R) => string;
}

/**
 * Each note has its own condition, so up to three can stand at once: a leftover backup, fields
 * still undecided, and doubled lines. The buttons only call the editor, and a note goes away when
 * the state it depends on changes. The backup note shows its title, or a general sentence when
 * titleOf is not given or yields only blanks. The doubled note waits while a save error stands.
 */
export function EditorNotes<R extends { readonly id: string }>({ editor, titleOf }: EditorNotesProps<R>) {
  const t = useTexts();
  const { backup, isDoubled, undecided, record, saveError } = useEditorState(editor);
  // The undecided entries are field names, looked up in the record, and values that aren't strings
  // are dropped. With undecided of title and order, and a record whose title is 'A' and order is
  // 3, only 'A' is shown. Without a record the list is empty, yet the note and its two buttons
  // still appear, because they depend on undecided alone.
  const theirs = undecided.map((name) => record?.[name as keyof R]).filter((value) => typeof value === 'string');
  return (
    <>
      {backup && (
        <Note
          buttons={
            <>
              <AppButton
                label={t('کنار گذاشتن', 'Discard', 'تجاهل')}
                onPress={() => editor.discard()}
                size="sm"
                variant="ghost"
              />
              <AppButton label={t('بازیابی', 'Restore', 'استعادة')} onPress={() => editor.restore()} size="sm" />
            </>
          }
          icon="history"
          title={t('یک نسخه‌ی ذخیره‌نشده پیدا شد', 'Unsaved version found', 'عُثر على نسخة غير محفوظة')}
        >
          {titleOf?.(backup).trim() ||
            t(
              'متنی که آخرین بار روی این دستگاه نوشتی به سرور نرسیده بود.',
              'What you last wrote on this device never reached the server.',
              'ما كتبته آخر مرة على هذا الجهاز لم يصل إلى الخادم.',
            )}
        </Note>
      )}
      {undecided.length > 0 && (
        <Note
          buttons={
            <>
              <AppButton
                label={t('نوشته‌ی او', 'Take theirs', 'نصّه')}
                onPress={() => editor.decide('theirs')}
                size="sm"
                variant="ghost"
              />
              <AppButton label={t('نوشته‌ی من', 'Keep mine', 'نصّي')} onPress={() => editor.decide('mine')} size="sm" />
            </>
          }
          icon="group"
          title={t('همکارت این را هم عوض کرده است', 'A colleague changed this, too', 'غيّر زميلك هذا أيضًا')}
        >
          {theirs.join('\n')}
        </Note>
      )}
      {isDoubled && !saveError && (
        <Note
          buttons={
            <AppButton
              label={t('دیدم', 'Got it', 'فهمت')}
              onPress={() => editor.noteDoubled()}
              size="sm"
              variant="ghost"
            />
          }
          icon="group"
          title={t('دو نوشته از یک بخش', 'Two versions of the same lines', 'نسختان من الأسطر نفسها')}
        >
          {t(...bothStand)}
        </Note>
      )}
    </>
  );
}

interface NoteProps {
  icon: IconName;
  title: string;
  /**
   * Plain text, since it lands in one paragraph that takes its direction from the content and
   * keeps line breaks. That is how several undecided values, joined by a newline, each get a line
   * of their own.
   */
  children: string;
  buttons: ReactNode;
}

const Note = ({ icon, title, children, buttons }: NoteProps) => (
  <AppCard padding="flex flex-wrap items-center gap-10 p-12" raised={false} variant="warning">
    <Icon className="shrink-0 text-warning" name={icon} />
    <div className="min-w-0 flex-1 basis-[14rem]">
      <p className="text-body font-bold">{title}</p>
      <p className="text-caption wrap-anywhere whitespace-pre-line" dir="auto">
        {children}
      </p>
    </div>
    <div className="ms-auto flex gap-8">{buttons}</div>
  </AppCard>
);
