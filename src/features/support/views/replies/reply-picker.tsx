// Chooses an answer that stands ready.

import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { SavedReply } from '#core/model/records/saved-reply.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { EmptyNotice, ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { noteUse, renewReplies, savedRepliesProvider } from '../../store/saved-replies.ts';
import { cannedRepliesText } from '../texts.ts';
import { ReplyTile } from './reply-tile.tsx';

/**
 * In `insertCannedReply` the `onChosen` callback is the sheet's own close function, so choosing a
 * reply both ends the sheet and delivers the reply to the waiting code.
 */
export function ReplyPicker({ onChosen }: { onChosen: (reply: SavedReply) => void }) {
  const t = useTexts();
  const close = useCloseSheet();
  const { value: replies, error } = useAtomValue(savedRepliesProvider);
  const manages = useAtomValue(permissionSetProvider).allows('ticket_manage');
  const [sought, setSought] = useState('');
  // The search and the replies go through the same normalization; doing it on one side only would
  // miss texts that differ just in spelling variants. An empty result is contained in every
  // string, so all replies are then listed.
  const wanted = normalizePersianText(sought);
  // Stays undefined until the replies are there, which the render uses to tell loading from no
  // match. The three parts are joined with spaces, so a search may run across the end of the title
  // into the content. Without the `?? ''`, a reply lacking a category would contain the word
  // "null".
  const found = replies?.filter(({ title, content, category }) =>
    normalizePersianText(`${title} ${content} ${category ?? ''}`).includes(wanted),
  );
  const choose = (reply: SavedReply) => {
    // Noted before the sheet is closed by `onChosen`, and the result is not waited for, so the
    // choice is not held up by it.
    noteUse(reply.id);
    onChosen(reply);
  };
  const manage = () => {
    // Closes the picker before the route is pushed, so that it does not stay open over the page
    // being opened. No reply is handed over on this way.
    close();
    void pushRoute('/app/admin/support-saved-replies');
  };
  // The states below exclude each other. No value gives the error or the spinner, an empty store
  // gives NoReplies, and "Nothing found" needs replies that exist but do not match. With four
  // replies and no hit, `replies.length` is 4 and `found.length` is 0.
  return (
    <AppSheetFrame title={cannedRepliesText(t)}>
      <div className="flex flex-col gap-8">
        <AppTextField
          hint={t('جست‌وجو در متن‌ها…', 'Search replies…', 'ابحث في الردود…')}
          keyboardType="search"
          onChanged={setSought}
          prefixIcon="search"
          value={sought}
        />
        {!found &&
          (error ? (
            <ErrorStateView onRetry={() => void renewReplies()} />
          ) : (
            <div className="grid place-items-center py-32">
              <BusySpinner size={24} />
            </div>
          ))}
        {found?.map((reply) => (
          <ReplyTile key={reply.id} onPress={() => choose(reply)} reply={reply} />
        ))}
        {replies?.length === 0 && <NoReplies mayWrite={manages} />}
        {!!replies?.length && found?.length === 0 && (
          <EmptyNotice title={t('چیزی پیدا نشد', 'Nothing found', 'لم يتم العثور على شيء')} />
        )}
        {manages && (
          <AppButton
            icon="tune"
            label={t('مدیریت متن‌های آماده', 'Manage canned replies', 'إدارة الردود الجاهزة')}
            onPress={manage}
            variant="ghost"
          />
        )}
      </div>
    </AppSheetFrame>
  );
}

/**
 * Only the message depends on `mayWrite`: it either invites writing or points to the support
 * manager. The right is not checked here, so the caller has to pass the correct answer.
 */
export function NoReplies({ mayWrite }: { mayWrite: boolean }) {
  const t = useTexts();
  return (
    <EmptyNotice
      message={
        mayWrite
          ? t(
              'جواب‌هایی را که زیاد تکرار می‌کنی یک بار اینجا بنویس و با یک لمس بفرست.',
              'Write the answers you repeat often once, then send them with one tap.',
              'اكتب الإجابات التي تكررها مرة واحدة، ثم أرسلها بلمسة.',
            )
          : t(
              'مدیر پشتیبانی می‌تواند متن‌های آماده بسازد.',
              'A support manager can create canned replies.',
              'يمكن لمدير الدعم إنشاء ردود جاهزة.',
            )
      }
      title={t('هنوز متن آماده‌ای نیست', 'No canned replies yet', 'لا توجد ردود جاهزة بعد')}
    />
  );
}
