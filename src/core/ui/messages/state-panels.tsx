// What a screen shows instead of its content: a failure, an empty list, nothing stored yet.
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { apiErrorOf, errorMessageOf } from '#core/model/api-error.ts';
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { isOnline } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { Icon, type IconName } from '../icons/icon.tsx';
import { say } from './say.tsx';

export type AppErrorType = 'network' | 'server' | 'notFound' | 'forbidden' | 'empty' | 'generic';

export const notFoundText: TextTriple = ['یافت نشد', 'Not found', 'غير موجود'];

const failures: Readonly<Record<AppErrorType, { icon: IconName; title: TextTriple; message?: TextTriple }>> = {
  network: {
    icon: 'wifi_off',
    title: ['اتصال برقرار نیست', 'No connection', 'لا يوجد اتصال'],
    message: [
      'اتصال اینترنت خود را بررسی کنید.',
      'Please check your internet connection.',
      'يرجى التحقق من اتصالك بالإنترنت.',
    ],
  },
  server: {
    icon: 'cloud_off',
    title: ['خطای سرور', 'Server error', 'خطأ في الخادم'],
    message: ['کمی بعد دوباره تلاش کنید.', 'Please try again shortly.', 'يرجى المحاولة مرة أخرى بعد قليل.'],
  },
  notFound: {
    icon: 'search_off',
    title: notFoundText,
    message: [
      'موردی که دنبالش بودید پیدا نشد.',
      'We couldn’t find what you were looking for.',
      'لم نتمكن من العثور على ما كنت تبحث عنه.',
    ],
  },
  forbidden: {
    icon: 'lock_outline',
    title: ['دسترسی غیرمجاز', 'Access denied', 'تم رفض الوصول'],
    message: ['اجازه‌ی لازم را ندارید.', 'You don’t have the required permission.', 'ليس لديك الإذن المطلوب.'],
  },
  empty: { icon: 'inbox', title: ['موردی نیست', 'Nothing here', 'لا يوجد شيء'] },
  generic: {
    icon: 'error_outline',
    title: ['خطایی رخ داد', 'Something went wrong', 'حدث خطأ ما'],
    message: ['لطفاً دوباره تلاش کنید.', 'Please try again.', 'يرجى المحاولة مرة أخرى.'],
  },
};

export interface ErrorStateViewProps {
  /** Without it the network is to blame where there is none. */
  kind?: AppErrorType;
  title?: string | null;
  message?: string | null;
  actionLabel?: string;
  onRetry?: () => void;
}

export function ErrorStateView(props: ErrorStateViewProps) {
  const { kind = isOnline() ? 'generic' : 'network', title, message, actionLabel, onRetry } = props;
  const t = useTexts();
  const failure = failures[kind];
  const canRetry = onRetry && kind !== 'empty' && kind !== 'forbidden';
  return (
    <QuietPanel
      icon={failure.icon}
      message={message ?? (failure.message && t(...failure.message))}
      title={title ?? t(...failure.title)}
    >
      {canRetry && (
        <div className="mt-20">
          <AppButton
            icon="refresh"
            label={actionLabel ?? t(...words.retry)}
            onPress={onRetry}
            size="md"
            variant="outline"
          />
        </div>
      )}
    </QuietPanel>
  );
}

export interface OfflineDataNoticeProps {
  title?: string;
  message?: string;
}

/** For a screen that found nothing on the phone and cannot fetch it now. */
export function OfflineDataNotice({ title, message }: OfflineDataNoticeProps) {
  const t = useTexts();
  return (
    <QuietPanel
      icon="cloud_off"
      message={
        message ??
        t(
          'برای دریافت اطلاعات به اینترنت متصل شوید؛ پس از همگام‌سازی اینجا نمایش داده می‌شود.',
          'Connect to the internet to fetch your data; it will appear here after syncing.',
          'اتصل بالإنترنت لجلب بياناتك؛ ستظهر هنا بعد المزامنة.',
        )
      }
      title={title ?? t('اطلاعاتی در حافظه محلی یافت نشد', 'No local data found', 'لم يتم العثور على بيانات محلية')}
    />
  );
}

export interface NoAnswerProps {
  error: unknown;
  onRetry: () => void;
  /** What could not be fetched. */
  title?: string;
  /** What is said without a network, where that has words of its own. */
  offline?: OfflineDataNoticeProps;
}

/** For a screen that got no answer. It notices by itself that the network is back, but not that a silent server is. */
export function NoAnswer({ error: thrown, onRetry, title, offline }: NoAnswerProps) {
  const t = useTexts();
  const error = apiErrorOf(thrown);
  if (error.kind === 'notFound') return <ErrorStateView kind="notFound" />;
  if (error.kind !== 'network') {
    const kind = error.kind === 'forbidden' ? 'forbidden' : 'generic';
    return <ErrorStateView kind={kind} message={errorMessageOf(t, error)} onRetry={onRetry} title={title ?? null} />;
  }
  return isOnline() ? <ErrorStateView kind="network" onRetry={onRetry} /> : <OfflineDataNotice {...offline} />;
}

interface QuietPanelProps {
  icon: IconName;
  title: string;
  message?: string | null;
  children?: ReactNode;
}

function QuietPanel({ icon, title, message, children }: QuietPanelProps) {
  return (
    <div className={page}>
      <Icon className="text-icon-muted" name={icon} size={56} />
      <h2 className="mt-16 text-title-medium">{title}</h2>
      {message && <p className="mt-8 text-caption text-text/70">{message}</p>}
      {children}
    </div>
  );
}

const page = 'flex h-full flex-col items-center justify-center p-[min(2rem,32px)] text-center *:max-w-full';

export interface EmptyStateViewProps {
  icon: IconName;
  title: string;
  message?: string | null;
  actionLabel?: string;
  onAction?: () => void;
  /** A quiet second link that explains the feature. */
  guideLabel?: string;
  onGuide?: () => void;
}

/** Under these icons stands what a search or a filter has left empty, while the focus is still in its field. */
const emptied: ReadonlySet<IconName> = new Set(['search_off', 'filter_list_off']);

/** For an empty list or feature, with the way to its first record. */
export function EmptyStateView(props: EmptyStateViewProps) {
  const { icon, title, message, actionLabel, onAction, guideLabel, onGuide } = props;
  const tell = useEffectEvent(() => emptied.has(icon) && say(title));
  useEffect(() => void tell(), []);
  const hasAction = !!actionLabel && !!onAction;
  return (
    <div className={page}>
      <div className="flex size-88 items-center justify-center rounded-20 bg-brand text-on-primary">
        <Icon name={icon} size={40} />
      </div>
      {/* With large text it grows only as far as one long word fits. */}
      <h2 className="mt-20 text-title" dir="auto" style={{ fontSize: 'min(var(--text-title), 9vw)' }}>
        {title}
      </h2>
      {message && (
        <p className="mt-8 text-body text-text-muted" dir="auto">
          {message}
        </p>
      )}
      {hasAction && (
        <div className="mt-24">
          <AppButton glow label={actionLabel} onPress={onAction} size="lg" variant="primary" />
        </div>
      )}
      {guideLabel && onGuide && (
        <div className={hasAction ? 'mt-6' : 'mt-20'}>
          <AppButton icon="school" label={guideLabel} onPress={onGuide} size="sm" variant="ghost" />
        </div>
      )}
    </div>
  );
}

export interface EmptyNoticeProps {
  title: string;
  message?: string | null;
  action?: ReactNode;
}

/** The compact form, for inside a card or a section. */
export function EmptyNotice({ title, message, action }: EmptyNoticeProps) {
  return (
    <div className="flex flex-col items-center p-24 text-center">
      <p className="text-title-medium">{title}</p>
      {message && <p className="mt-6 text-caption text-text/70">{message}</p>}
      {action && <div className="mt-16">{action}</div>}
    </div>
  );
}
