// Asks the models for a word, with what stands in the form.
import { useLongRequest, Waiting } from '#admin/editor/index.ts';
import type { AiService } from '#core/model/records/ai-service.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { type TestResult, testService } from '../../store/service.ts';

interface ConnectionTestProps {
  edited: AiService;
  /**
   * When undefined, the request carries no apiKey property at all, rather than an empty one.
   */
  typedKey: string | undefined;
}

/**
 * Works on the edited form, so an address or model can be tried before it is saved. Both buttons
 * share one request state: while since is set they give way to the waiting line, so a second test
 * cannot be started from here.
 */
export function ConnectionTest({ edited, typedKey }: ConnectionTestProps) {
  const t = useTexts();
  const { since, value, error, run, cancel } = useLongRequest<TestResult>();
  const { baseUrl, model, writerModel, timeoutSec, temperature } = edited;
  // The model name is a parameter so that the default and the writer model go through the same
  // call with the same address and limits. A typed key 'abc' adds apiKey: 'abc'; spreading
  // undefined adds nothing.
  const test = (name: string) =>
    void run((options) =>
      testService({ baseUrl, model: name, timeoutSec, temperature, ...(typedKey && { apiKey: typedKey }) }, options),
    );
  // Two kinds of failure can appear: error means that the request itself failed, while value may
  // hold a finished test whose ok is false.
  return (
    <div className="flex flex-col gap-10">
      {since === undefined ? (
        <div className="flex flex-wrap gap-8">
          <AppButton
            disabled={!baseUrl.trim() || !model.trim()}
            icon="network_check"
            label={t('تست اتصال', 'Test connection', 'اختبار الاتصال')}
            onPress={() => test(model)}
            size="sm"
            variant="outline"
          />
          {writerModel.trim() && (
            <AppButton
              disabled={!baseUrl.trim()}
              icon="network_check"
              label={t('تست مدل مقاله', 'Test writer model', 'اختبار نموذج الكتابة')}
              onPress={() => test(writerModel)}
              size="sm"
              variant="outline"
            />
          )}
        </div>
      ) : (
        <Waiting label={t('در حال آزمایش…', 'Testing…', 'جارٍ الاختبار…')} onCancel={cancel} since={since} />
      )}
      {error && <p className="text-caption text-danger">{errorMessageOf(t, error)}</p>}
      {value && <ConnectionResult result={value} />}
    </div>
  );
}

/**
 * With ok and 120 it reads 'Connected, 120 ms'. Without ok the latency is ignored and the error
 * text is shown, or 'Connection failed' when that text is empty. The image test sheet uses it too.
 */
export function ConnectionResult({ result: { ok, latencyMs, error } }: { result: TestResult }) {
  const t = useTexts();
  return (
    <AppCard padding="flex items-center gap-10 p-12 text-body" raised={false} variant={ok ? 'success' : 'danger'}>
      <Icon className="shrink-0" name={ok ? 'check_circle' : 'error_outline'} size={20} />
      <span role="status">
        {ok
          ? t(`اتصال برقرار شد، ${latencyMs} میلی‌ثانیه`, `Connected, ${latencyMs} ms`, `تم الاتصال، ${latencyMs} م.ث`)
          : error || t('اتصال برقرار نشد', 'Connection failed', 'فشل الاتصال')}
      </span>
    </AppCard>
  );
}
