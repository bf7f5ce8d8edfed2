// A card in which the office asks the assistant something to see what it makes of it. The latest question wins.
import { type ReactNode, useState } from 'react';
import { useLongRequest } from '#admin/editor/index.ts';
import type { ApiResult, RequestOptions } from '#core/network/index.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';

/**
 * `ask` receives the trimmed question together with the options that useLongRequest supplies for
 * the run. T should not include undefined, because the card reads an undefined value as "no answer
 * yet".
 */
interface AskCardProps<T> {
  title: string;
  detail: string;
  ask: (question: string, options: RequestOptions) => Promise<ApiResult<T>>;
  children: (answer: T) => ReactNode;
}

export function AskCard<T>({ title, detail, ask, children }: AskCardProps<T>) {
  const t = useTexts();
  const [question, setQuestion] = useState('');
  const { since, value, error, run } = useLongRequest<T>();
  const asked = question.trim();
  // Submitting from the field also lands here, where the disabled button is no barrier, so a blank
  // question must be stopped once more: '   ' trims to '', and && ends before run.
  const start = () => asked && void run((options) => ask(asked, options));
  // The button shows loading while a start time exists with neither value nor error. An answer of
  // 0, '' or false is still drawn, since the test is for undefined and not for truthiness.
  return (
    <TitledCard accentIcon icon="search" subtitle={detail} title={title}>
      <div className="flex flex-col gap-10">
        <AppTextField
          label={t('سؤال', 'Question', 'السؤال')}
          onChanged={setQuestion}
          onSubmitted={start}
          value={question}
        />
        <AppButton
          disabled={!asked}
          icon="play_arrow"
          label={t('تست کن', 'Run test', 'تشغيل الاختبار')}
          loading={since !== undefined && value === undefined && error === undefined}
          onPress={start}
          variant="light"
        />
        {error && <p className="text-caption text-danger">{errorMessageOf(t, error)}</p>}
        {value !== undefined && (
          <div className="flex flex-col gap-12 border-divider border-t pt-12" role="status">
            {children(value)}
          </div>
        )}
      </div>
    </TitledCard>
  );
}
