export interface UploadWatch {
  /** Called with the share of the form that has been sent, from 0 to 1. */
  onProgress: (part: number) => void;
  signal: AbortSignal;
}

/** Sends a form and reports the progress, which `fetch` can't do. */
export function upload(request: Request, form: FormData, { onProgress, signal }: UploadWatch) {
  return new Promise<Response>((answer, fail) => {
    const sending = new XMLHttpRequest();
    sending.open(request.method, request.url);
    sending.responseType = 'arraybuffer';
    for (const [name, value] of request.headers) sending.setRequestHeader(name, value);
    sending.upload.addEventListener('progress', ({ loaded, total }) =>
      onProgress(total ? loaded / total : 0),
    );
    sending.addEventListener('load', () => {
      const { status, statusText } = sending;
      const type = sending.getResponseHeader('Content-Type') ?? '';
      const body = status === 204 ? null : (sending.response as ArrayBuffer);
      answer(new Response(body, { status, statusText, headers: { 'Content-Type': type } }));
    });
    for (const end of ['error', 'abort'] as const)
      sending.addEventListener(end, () => fail(new TypeError(`The upload ended with ${end}`)));
    signal.addEventListener('abort', () => sending.abort());
    sending.send(form);
  });
}
