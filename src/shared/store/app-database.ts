import type { Database } from '@sqlite.org/sqlite-wasm';
import { type Generated, Kysely, type SqliteDatabase, SqliteDialect } from 'kysely';

/** The user, zone and language that a response is for. */
export interface Audience {
  /** A hash of the account's token, never the token itself. */
  account: string;
  zone: string;
  language: string;
}

export interface StoredRequest extends Audience {
  /** The path of the request, with its query. */
  endPoint: string;
  /** The JSON of a POST's body; empty for a GET. */
  body: string;
  /** Whether the response is the same for all accounts and zones. */
  forEveryone: boolean;
}

export interface CacheResponseData {
  id: number;
  endPoint: string;
  /** The response's headers and body, as JSON. */
  header: string;
  response: string;
}

interface CacheResponse extends Audience {
  id: Generated<number>;
  end_point: string;
  body: string;
  header: string;
  response: string;
}

const table = 'cache_response';

/** A table with the last successful response to each request. */
export class AppDatabase {
  private readonly queries: Kysely<{ [table]: CacheResponse }>;

  private constructor(file: Database) {
    this.queries = new Kysely({ dialect: new SqliteDialect({ database: prepared(file) }) });
  }

  /** Opens the database. Throws if the file is broken or lacks one of the columns below. */
  static async open(file: Database) {
    // Overwrites deleted data in the file, because on a shared computer others can read it.
    file.exec('pragma secure_delete = on');
    const database = new AppDatabase(file);
    await database.create();
    await database.queries
      .selectFrom(table)
      .select(['id', 'body', 'account', 'zone', 'language'])
      .limit(1)
      .execute();
    return database;
  }

  getCacheResponseById(request: StoredRequest): Promise<CacheResponseData | undefined> {
    const { endPoint, body, language } = request;
    return this.queries
      .selectFrom(table)
      .select(['id', 'end_point as endPoint', 'header', 'response'])
      .where('end_point', '=', endPoint)
      .where('body', '=', body)
      .where('language', '=', language)
      .where('account', '=', accountOf(request))
      .where('zone', '=', zoneOf(request))
      .executeTakeFirst();
  }

  async insertOrUpdate(request: StoredRequest, header: string, response: string) {
    const { endPoint, body, language } = request;
    const row = { account: accountOf(request), zone: zoneOf(request), language, header, response };
    await this.queries
      .insertInto(table)
      .values({ end_point: endPoint, body, ...row })
      .onConflict((conflict) => conflict.columns(['end_point', 'body']).doUpdateSet(row))
      .execute();
  }

  /** Deletes the responses that are for other accounts, zones or languages. */
  async keepFor({ account, zone, language }: Audience) {
    await this.queries
      .deleteFrom(table)
      .where((where) =>
        where.or([
          where('language', '!=', language),
          where('account', 'not in', ['', account]),
          where('zone', 'not in', ['', zone]),
        ]),
      )
      .execute();
  }

  async forget(account: string) {
    await this.queries.deleteFrom(table).where('account', '=', account).execute();
  }

  private async create() {
    await this.queries.schema
      .createTable(table)
      .ifNotExists()
      .addColumn('id', 'integer', (column) => column.notNull().primaryKey().autoIncrement())
      .addColumn('end_point', 'text', (column) => column.notNull())
      .addColumn('body', 'text', (column) => column.notNull())
      .addColumn('account', 'text', (column) => column.notNull())
      .addColumn('zone', 'text', (column) => column.notNull())
      .addColumn('language', 'text', (column) => column.notNull())
      .addColumn('header', 'text', (column) => column.notNull())
      .addColumn('response', 'text', (column) => column.notNull())
      .addUniqueConstraint('request', ['end_point', 'body'])
      .execute();
  }
}

const accountOf = ({ forEveryone, account }: StoredRequest) => (forEveryone ? '' : account);
const zoneOf = ({ forEveryone, zone }: StoredRequest) => (forEveryone ? '' : zone);

/** Adapts the SQLite library's database to the query builder. */
function prepared(file: Database): SqliteDatabase {
  const run = (text: string, parameters: readonly unknown[]) =>
    file.exec(text, {
      ...(parameters.length > 0 && { bind: parameters as string[] }),
      rowMode: 'object',
      returnValue: 'resultRows',
    });
  return {
    close: () => file.close(),
    prepare: (text) => ({
      reader: text.startsWith('select'),
      all: (parameters) => run(text, parameters),
      iterate: (parameters) => run(text, parameters).values(),
      run(parameters) {
        run(text, parameters);
        return { changes: file.changes(), lastInsertRowid: 0 };
      },
    }),
  };
}
