// The tools of the sync centre: check what the server lacks, fetch everything again, start over with an empty device.
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import { BusyDialog } from '#core/ui/messages/busy-dialog.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { fetchAllAgain, resetCache } from './renewal.tsx';

/**
 * Two of the three tools are long tasks that live elsewhere. They are handed `during`, with which
 * they put the busy dialog up around the part that needs it, so this component does not decide
 * when the dialog appears. The reset also gets onReset, by which the page above can drop its
 * selection.
 */
export function ToolRows({ onReset }: { onReset: () => void }) {
  const t = useTexts();
  // Both the text of the busy dialog and the sign that a task is running: undefined means there is
  // no dialog.
  const [task, setTask] = useState<string>();
  /** Holds the screen while the task runs. */
  const during = <T,>(title: string, run: () => Promise<T>): Promise<T> => {
    // Set before the task starts, so the dialog is asked for ahead of the first piece of work.
    setTask(title);
    // `finally` takes the dialog down after success and failure alike, and passes the result or
    // the error on. The caller therefore still has to deal with a rejection.
    return run().finally(() => setTask(undefined));
  };
  return (
    <>
      <GroupedListCard>
        <ToolRow
          icon="checklist"
          note={t(
            'ببینید کدام موارد هنوز به سرور نرفته‌اند',
            'See which items haven’t reached the server yet',
            'اعرف العناصر التي لم تصل إلى الخادم بعد',
          )}
          onPress={() => void pushRoute('/app/sync-audit')}
          title={t('بررسی موارد همگام‌نشده', 'Unsynced items', 'العناصر غير المتزامنة')}
        />
        <ToolRow
          icon="cloud_sync"
          note={t(
            'همه‌ی داده‌ها دوباره از سرور گرفته می‌شود.',
            'Re-fetch all your data from the server.',
            'إعادة جلب كل بياناتك من الخادم.',
          )}
          onPress={() => void fetchAllAgain(during)}
          title={t('بازهم‌سازی کامل', 'Full resync', 'إعادة مزامنة كاملة')}
        />
        <ToolRow
          danger
          icon="restart_alt"
          note={t(
            'پاک‌سازی کاملِ دیتابیس محلی و دریافت دوباره از سرور.',
            'Wipe the local database and re-download everything from the server.',
            'مسح قاعدة البيانات المحلية بالكامل وإعادة تنزيل كل شيء من الخادم.',
          )}
          onPress={() => void resetCache(during, onReset)}
          title={t('بازنشانی کش', 'Reset cache', 'إعادة ضبط ذاكرة التخزين المؤقت')}
        />
      </GroupedListCard>
      {task && <BusyDialog message={task} note={t('در حال همگام‌سازی…', 'Syncing…', 'جارٍ المزامنة…')} />}
    </>
  );
}

/**
 * What one row needs; `danger` changes nothing but the colour of the leading icon and the title,
 * and asks for no confirmation by itself.
 */
interface ToolRowProps {
  icon: IconName;
  title: string;
  note: string;
  danger?: boolean;
  onPress: () => void;
}

/**
 * The whole row is one button, with the title above its note. The text is aligned to the start, so
 * it follows the reading direction.
 */
const ToolRow = ({ icon, title, note, danger, onPress }: ToolRowProps) => (
  <Button
    className="capped-growth flex w-full items-center gap-12 px-14 py-12 text-start transition-colors data-pressed:bg-surface-muted"
    onPress={() => {
      // Comes before the action, so the press is answered before a page or a dialog takes over.
      tick('light');
      onPress();
    }}
  >
    <Icon className={danger ? 'text-danger' : 'text-icon'} name={icon} size={22} />
    <span className="whole-words">
      <span className={`block text-body-large font-semibold ${danger ? 'text-danger' : ''}`}>{title}</span>
      <span className="block text-caption text-text-muted">{note}</span>
    </span>
    <Icon className="text-icon-muted" name="chevron_right" size={20} />
  </Button>
);
