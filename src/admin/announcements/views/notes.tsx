// What the writer of an announcement has to know about it, above its text.
import { type EditorState, onlyPublishers } from '#admin/editor/index.ts';
import { type Check, isExpired } from '#core/model/announcements.ts';
import type { Announcement } from '#core/model/records/announcement.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { CheckRow } from './publishing.tsx';

interface NotesProps {
  state: EditorState<Announcement>;
  /** What keeps its changes from going out. */
  faults: readonly Check[];
  /**
   * Matters here only for an announcement that is out; for one that is not, no note about
   * publishers appears.
   */
  mayPublish: boolean;
}

/**
 * Each note has its own condition, so several can stand together, and with none met nothing is
 * drawn. The plain text note looks at `record`, so it stays while the person types and is absent
 * when there is no record. The expiry note looks at `draft`, so moving the date into the future
 * removes it before anything is saved.
 */
export function Notes({ state: { record, draft, isOut }, faults, mayPublish }: NotesProps) {
  const t = useTexts();
  return (
    <>
      {record?.contentFormat === 'plain' && (
        <Note>
          {t(
            'این اطلاعیه متن ساده است؛ با اولین ذخیره قالب‌دار می‌شود.',
            'This announcement is plain text; the first save turns it into formatted text.',
            'هذا الإعلان نص عادي؛ يتحول إلى نص منسق عند أول حفظ.',
          )}
        </Note>
      )}
      {isOut && !mayPublish && <Note>{t(...onlyPublishers)}</Note>}
      {isOut && isExpired(draft, now()) && (
        <Note>
          {t(
            'تاریخ انقضا گذشته است؛ کاربران این اطلاعیه را نمی‌بینند.',
            'The expiry has passed; users don’t see this announcement.',
            'انقضى تاريخ الانتهاء؛ لا يرى المستخدمون هذا الإعلان.',
          )}
        </Note>
      )}
      {faults.length > 0 && (
        <ul className="text-caption">
          {faults.map((check) => (
            <CheckRow check={check} key={check.key} />
          ))}
        </ul>
      )}
    </>
  );
}

/**
 * Takes a single string, so texts have to be translated before they are passed in.
 */
const Note = ({ children }: { children: string }) => (
  <p className="flex items-center gap-8 text-caption text-info">
    <Icon className="shrink-0" name="info_outline" size={18} />
    {children}
  </p>
);
