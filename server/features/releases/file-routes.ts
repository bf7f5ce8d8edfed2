// The installation file of a release: the office sends it in parts, and anybody with its link installs it.
import { Readable } from 'node:stream';
import type { FastifyReply } from 'fastify';
import { Release } from '#core/model/records/release.ts';
import { UploadSessionStartRequest } from '#core/model/records/upload-session.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { harmless } from '#server/http/files.ts';
import { notFound, Refusal, unreadable } from '#server/http/refusal.ts';
import { type Person, requirePermission } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, findRecord } from '#server/store/records.ts';
import {
  beginFile,
  bytesOfFile,
  completeFile,
  findFile,
  partSize,
  partsOf,
  type ReleaseFile,
  removeFile,
  sessionOf,
  sizeOfPart,
  writePart,
} from './release-files.ts';
import { releaseKind, releasesIn } from './routes.ts';

/**
 * 1,073,741,824 bytes, which makes 1024 parts at the present partSize.
 */
const largestApk = 1024 ** 3;
/** An installation file is an archive, and every archive begins so. */
const archiveMark = Buffer.from('PK');

interface Part {
  Params: { id: string; number: string };
}

/**
 * An upload is started, its parts are sent in any order, and it is completed or cancelled.
 * Progress lives in the database and not in this process, so a sender can ask for the session
 * again and go on with the missing parts.
 */
export const releaseUploadRoutes: Routes = (app, { db }) => {
  // The permission is checked before the lookup, so people without it aren't told whether an
  // upload exists. A file may be gone because it was cancelled or because beginFile made room for
  // a newer one.
  function fileFor(person: Person, id: string): ReleaseFile {
    requirePermission(person, 'android_version_update');
    const file = findFile(db, id);
    if (!file) throw uploadIsOver;
    return file;
  }

  app.post('/attachment/upload-session/start', ({ person, body }) => {
    requirePermission(person, 'android_version_update');
    const { objectType, objectColumn, objectId, fileSize } = readStart(body);
    if (objectType !== 'android_version' || objectColumn !== 'apk_attachment') throw unreadable(422);
    if (!findRecord(db, everybody, releaseKind, objectId)) throw notFound;
    // A file of 0 bytes has no parts, so nothing would be missing and it could be completed at
    // once.
    if (fileSize < 1) throw unreadable(422);
    if (fileSize > largestApk) throw tooLarge;
    // Beginning also removes the unfinished uploads it replaces. The transaction keeps these from
    // vanishing if the new one can't be stored.
    const file = db.transaction(() => beginFile(db, objectId, fileSize));
    return { data: sessionOf(db, file) };
  });

  app.get<ById>('/attachment/upload-session/:id', ({ person, params }) => ({
    data: sessionOf(db, fileFor(person, params.id)),
  }));

  // Fastify keeps a parser within the scope that registers it, so raw bodies are accepted here
  // without changing how the other routes read theirs.
  app.register(async (parts) => {
    parts.addContentTypeParser(
      'application/octet-stream',
      { parseAs: 'buffer' },
      async (_: unknown, body: Buffer) => body,
    );
    parts.post<Part>(
      '/attachment/upload-session/:id/chunk/:number',
      { bodyLimit: partSize },
      ({ person, params, body }) => {
        const file = fileFor(person, params.id);
        const number = Number(params.number);
        const total = partsOf(file.fileSize);
        const isPart = Number.isInteger(number) && number >= 1 && number <= total;
        // The length must match exactly, since writePart keeps the first bytes it gets for a
        // number and a cut-off part could not be replaced later. Of a file of 2,097,153 bytes,
        // parts 1 and 2 have 1,048,576 each and part 3 has 1.
        if (!isPart || !Buffer.isBuffer(body) || body.length !== sizeOfPart(file.fileSize, number))
          throw unreadable(422);
        // Only part 1 holds the beginning of the file. As parts come in any order, this refusal
        // may follow others that were accepted.
        if (number === 1 && !body.subarray(0, 2).equals(archiveMark)) throw noApk;
        writePart(db, file, number, body);
        // Read after the write, so the count includes this part. A part that came twice is counted
        // once.
        const { uploadedChunks } = sessionOf(db, file);
        return {
          data: { sessionId: file.id, chunkNo: number, uploadedChunks: uploadedChunks.length, totalChunks: total },
        };
      },
    );
  });

  app.post<ById>('/attachment/upload-session/:id/complete', ({ person, params }) => {
    const file = fileFor(person, params.id);
    const { missingChunks } = sessionOf(db, file);
    if (missingChunks.length > 0) throw incomplete;
    // Its answer may have been lost the first time.
    if (!file.completedAt) db.transaction(() => putIntoRelease(db, file));
    return { data: { id: file.id } };
  });

  app.post<ById>('/attachment/upload-session/:id/cancel', ({ person, params }) => {
    const file = fileFor(person, params.id);
    // A completed file belongs to its release and stays, though the answer is the same. Parts and
    // file are removed together.
    if (!file.completedAt) db.transaction(() => removeFile(db, file.id));
    return { data: {} };
  });
};

function readStart(body: unknown) {
  try {
    return UploadSessionStartRequest.read(body);
  } catch {
    throw unreadable(422);
  }
}

/**
 * Must run inside a transaction: completeFile removes the release's other files before the release
 * points to the new one. The release is looked up again because it may have been deleted since the
 * upload began.
 */
function putIntoRelease(db: Database, file: ReleaseFile) {
  const { id, releaseId, fileSize } = file;
  const release = findRecord(db, everybody, releaseKind, releaseId);
  if (!release) throw notFound;
  completeFile(db, file);
  const doc = { ...release.doc, apkAttachmentId: id, apkAttachment: { fileSize } };
  changeRecords(db, everybody, [{ kind: releaseKind, id: releaseId, doc }]);
}

/** Also for people who are not signed in: they are about to install the app. */
export const releaseDownloadRoutes: Routes = (app, { db }) => {
  function send(reply: FastifyReply, release: Release | undefined) {
    // No release, no attachment and no stored file all end in the same 404.
    const file = release?.apkAttachmentId && findFile(db, release.apkAttachmentId);
    if (!file) throw notFound;
    // The length is announced beforehand and the parts are read while sending. In the file name
    // only digits and dots of the version remain, so no quote can break the header: 1.0.60 gives
    // varnu-1.0.60.apk.
    return reply
      .headers({
        ...harmless,
        'content-type': 'application/vnd.android.package-archive',
        'content-length': file.fileSize,
        'content-disposition': `attachment; filename="varnu-${release.version.replace(/[^\d.]/g, '')}.apk"`,
      })
      .send(Readable.from(bytesOfFile(db, file)));
  }

  // Takes the first match in the order of releasesIn and passes over active releases that have no
  // file.
  app.get('/android-version/latest/apk', (_request, reply) =>
    send(
      reply,
      releasesIn(db).find(({ isActive, apkAttachmentId }) => isActive && apkAttachmentId),
    ),
  );
  app.get<ById>('/android-version/:id/apk', ({ params }, reply) => {
    const found = findRecord(db, everybody, releaseKind, params.id);
    return send(reply, found && Release.read(entityOf(found)));
  });
};

/**
 * These refusals are made once and thrown many times. They can stand below the routes because
 * handlers use them only when a request comes, after the module has loaded.
 */
const uploadIsOver = new Refusal(404, (t) =>
  t(
    'این آپلود تمام شده یا فایل تازه‌تری جایش را گرفته است. فایل را دوباره انتخاب کن.',
    'This upload has ended, or a newer file took its place. Choose the file again.',
    'انتهى هذا الرفع أو حلّ محله ملف أحدث. اختر الملف مرة أخرى.',
  ),
);
const noApk = new Refusal(422, (t) => t('این فایل APK نیست.', 'This file is not an APK.', 'هذا الملف ليس ملف APK.'));
const incomplete = new Refusal(409, (t) =>
  t('بخشی از فایل هنوز نرسیده است.', 'A part of the file hasn’t arrived yet.', 'لم يصل جزء من الملف بعد.'),
);
const tooLarge = new Refusal(422, (t) =>
  t(
    'فایل نصب نمی‌تواند از ۱ گیگابایت بزرگ‌تر باشد.',
    'An installation file can’t be larger than 1 GB.',
    'لا يمكن أن يتجاوز ملف التثبيت 1 غيغابايت.',
  ),
);
