// An exported PDF before it is printed or shared. A tap on a page shows it larger.
import { type MouseEvent, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { flushSync } from 'react-dom';
import { words } from '#core/model/words.ts';
import { popRoute, usePage } from '#core/navigation/index.ts';
import { haptic } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { shareFile } from '#core/ui/messages/sharing.ts';
import { ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { showFailureToast, showToast } from '#core/ui/messages/toast.tsx';
import { PageLoader } from '#core/ui/pages/page-loader.tsx';
import { NotFoundPage, PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import type { ExportPreviewPayload } from './open-export-preview.ts';
import { drawPdfPage, openPdf, type PdfDocument } from './pdf-pages.ts';
import { printPages } from './print-pages.ts';

/**
 * What came with the route has no checked type, so the file is tested before use. The preview is a
 * component of its own, which lets its hooks run only when there is a file.
 */
export function ExportPreviewScreen() {
  const t = useTexts();
  const payload = usePage().extra as ExportPreviewPayload | undefined;
  if (!payload?.file) return <NotFoundPage title={t('پیش‌نمایش خروجی', 'Export preview', 'معاينة الملف')} />;
  return <ExportPreview {...payload} />;
}

function ExportPreview({ file, title }: ExportPreviewPayload) {
  const t = useTexts();
  // With no document and no failure the loader shows. A failure wins over a document, also when a
  // single page fails later.
  const [pdf, setPdf] = useState<PdfDocument>();
  const [hasFailed, setFailed] = useState(false);
  useEffect(() => {
    const opened = openPdf(file);
    // Tells a late result apart from a wanted one. Once the file has changed or the screen is
    // gone, neither the document nor an error may reach the state.
    let isWanted = true;
    opened.read.then(
      (read) => isWanted && setPdf(read),
      (error) => {
        if (!isWanted) return;
        reportError(error);
        setFailed(true);
      },
    );
    // Drops the document from the state before closing it, so that no page goes on drawing from a
    // closed one when another file follows.
    return () => {
      isWanted = false;
      setPdf(undefined);
      void opened.close();
    };
  }, [file]);

  return (
    <div className="flex h-full flex-col">
      <PageTopBar padded showBack title={title} />
      <p className="flex items-center gap-6 px-16 pb-8 text-caption text-text-secondary">
        <Icon className="text-icon-muted" name="picture_as_pdf" size={15} />
        <span className="min-w-0 truncate" dir="ltr">
          {file.name}
        </span>
      </p>
      <div className="min-h-0 grow bg-surface-muted">
        {hasFailed ? (
          <ErrorStateView actionLabel={t(...words.back)} onRetry={() => popRoute()} />
        ) : pdf ? (
          <PdfPages onFailed={() => setFailed(true)} pdf={pdf} />
        ) : (
          <PageLoader />
        )}
      </div>
      {!hasFailed && <PreviewActions file={file} pdf={pdf} />}
    </div>
  );
}

function PdfPages({ pdf, onFailed }: { pdf: PdfDocument; onFailed: () => void }) {
  const view = useRef<HTMLDivElement>(null);
  const [isLarge, setLarge] = useState(false);
  // Pages are counted from 1, so the index is raised by one.
  const numbers = Array.from({ length: pdf.numPages }, (_, index) => index + 1);

  /** What was tapped stays under the finger. */
  const changeSize = ({ clientX, clientY }: MouseEvent) => {
    // Takes the tapped point as a share of the whole content, then scrolls until that share is
    // under the finger again. A tap at 100 in content 400 wide is 0.25. At a width of 800 that
    // point lies at 200, so the view scrolls to 100.
    const element = view.current!;
    const { left, top } = element.getBoundingClientRect();
    const x = (element.scrollLeft + clientX - left) / element.scrollWidth;
    const y = (element.scrollTop + clientY - top) / element.scrollHeight;
    // Must be applied at once: the next line reads the new scroll sizes, and an ordinary state
    // update would leave the old ones in place.
    flushSync(() => setLarge(!isLarge));
    element.scrollTo(x * element.scrollWidth - clientX + left, y * element.scrollHeight - clientY + top);
  };

  return (
    // Sideways scrolling counts from the left, whatever the language.
    <div className="h-full overflow-auto overscroll-contain" dir="ltr" ref={view}>
      <div className={`mx-auto flex flex-col gap-12 p-12 ${isLarge ? 'w-[200%]' : 'max-w-720'}`}>
        {numbers.map((number) => (
          <PdfPage key={number} number={number} onFailed={onFailed} onPress={changeSize} pdf={pdf} />
        ))}
      </div>
    </div>
  );
}

interface PdfPageProps {
  pdf: PdfDocument;
  number: number;
  onPress: (event: MouseEvent) => void;
  onFailed: () => void;
}

/** Sharp enough to be read when it is shown larger. */
const drawnWidth = 1600;

function PdfPage({ pdf, number, onPress, onFailed }: PdfPageProps) {
  const t = useTexts();
  const place = useRef<HTMLButtonElement>(null);
  // The first page starts as near, so its drawing need not wait for the observer's first report.
  const [isNear, setNear] = useState(number === 1);
  // The parent passes a new function on each render. Called this way it is no dependency of the
  // drawing effect, which would otherwise clear and redraw the page each time.
  const fail = useEffectEvent(onFailed);
  useEffect(() => {
    // Two parents up is the element that scrolls, so an added wrapper would break this. Pages
    // count as near from 600 pixels above or below the view, and the last entry is the latest
    // state when several arrive together.
    const observer = new IntersectionObserver((entries) => setNear(entries.at(-1)!.isIntersecting), {
      root: place.current!.parentElement!.parentElement,
      rootMargin: '600px 0px',
    });
    observer.observe(place.current!);
    return () => observer.disconnect();
  }, []);
  // Draws the page when it comes near and empties it when it is far again, so a long document does
  // not hold a canvas for each page. The button's fixed shape keeps its height meanwhile, and the
  // scroll position with it.
  useEffect(() => {
    if (!isNear) return;
    const canvas = document.createElement('canvas');
    canvas.className = 'block w-full';
    const drawing = drawPdfPage(pdf, number, canvas, drawnWidth);
    let isWanted = true;
    drawing
      .then((task) => (isWanted ? task.promise : task.cancel()))
      .then(() => isWanted && place.current!.replaceChildren(canvas))
      .catch((error) => {
        // Cancelling a drawing makes it fail as well, and that is no error to show.
        if (!isWanted) return;
        reportError(error);
        fail();
      });
    // Kept for the cleanup, since React may have emptied the ref by the time that runs.
    const element = place.current!;
    return () => {
      isWanted = false;
      // Reaches the task also if it comes into being later. The error is dropped here because the
      // chain above has dealt with it.
      drawing.then((task) => task.cancel()).catch(() => {});
      element.replaceChildren();
    };
  }, [pdf, number, isNear]);
  return (
    <button
      aria-label={t(
        `بزرگ یا کوچک کردن صفحه‌ی ${number}`,
        `Enlarge or shrink page ${number}`,
        `تكبير أو تصغير الصفحة ${number}`,
      )}
      className="block aspect-[595.28/841.89] w-full bg-white shadow-raised"
      onClick={onPress}
      ref={place}
      type="button"
    />
  );
}

interface PreviewActionsProps {
  pdf: PdfDocument | undefined;
  file: File;
}

/**
 * Sharing needs just the file and works while the document is still loading. Printing needs the
 * opened pages, so its button waits for them.
 */
function PreviewActions({ pdf, file }: PreviewActionsProps) {
  const t = useTexts();
  const [isPrinting, setPrinting] = useState(false);
  const share = () => shareFile(file).catch(showFailureToast);
  const print = async () => {
    setPrinting(true);
    try {
      // The document is there, since the button stays disabled without it. It also stays disabled
      // during printing, so a second press cannot start another run.
      await printPages(pdf!, file.name);
      haptic('medium');
      showToast({
        kind: 'success',
        title: t('سند برای چاپ آماده شد', 'Sent to print', 'تم إرسال المستند للطباعة'),
        icon: 'print',
      });
    } catch (error) {
      // Whoever leaves the page no longer wants it printed.
      if (pdf!.loadingTask.destroyed) return;
      reportError(error);
      showFailureToast();
    }
    // Reached after success and after a reported failure, so the button can be used again in both
    // cases.
    setPrinting(false);
  };
  return (
    <div className="flex justify-evenly border-t border-border bg-surface pt-4 pb-safe-4">
      <PreviewAction
        busy={isPrinting}
        disabled={!pdf || isPrinting}
        icon="print"
        label={t('چاپ', 'Print', 'طباعة')}
        onPress={() => void print()}
      />
      <PreviewAction icon="ios_share" label={t(...words.share)} onPress={() => void share()} />
    </div>
  );
}

interface PreviewActionProps {
  icon: IconName;
  label: string;
  busy?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

const PreviewAction = ({ icon, label, busy = false, disabled = false, onPress }: PreviewActionProps) => (
  <Button
    className="flex min-h-52 min-w-88 flex-col items-center justify-center gap-2 rounded-12 text-label-small text-primary data-disabled:opacity-50"
    isDisabled={disabled}
    onPress={onPress}
  >
    {busy ? <BusySpinner size={24} /> : <Icon name={icon} />}
    {label}
  </Button>
);
